import { computed } from 'vue'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import type { ProgramExecution } from '@/_core/data/records/program'
import { formatDate } from '@/_core/i18n/dates'
import { goToRun } from '@/_core/programs/go-to-run'
import { isActiveProgram, visibleSince } from '@/_core/programs/program-groups'

export function FeedProgramsItemDirectiveController(program: () => ProgramExecution) {
  const { COLOR_PRIMARY, COLOR_BACKGROUND } = DATA_PRELOAD.theme

  return {
    getStyle: () => ({
      backgroundColor: program().metadata?.primaryColor || COLOR_PRIMARY,
      color: program().metadata?.secondaryColor || COLOR_BACKGROUND,
    }),

    since: computed(() => {
      const time = visibleSince(program())
      return time ? formatDate(new Date(time), 'mediumDate', 'mediumTime') : undefined
    }),

    /** The key of what the button says. Only a page of the hub can hand in one of another group. */
    action: computed(() => {
      const group = isActiveProgram(program()) ? program().metadata!.group : 'UPDATED'
      return `FEED.PROGRAM.${group}.LABEL`
    }),

    /** A link in the description leads its own way. */
    open({ target }: MouseEvent) {
      if (!(target as Element).closest('a[href]')) void goToRun(program())
    },
  }
}
