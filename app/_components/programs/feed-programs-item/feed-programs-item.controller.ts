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

    /**
     * The translation key of the button's label. A programme that is not active, which only a page of the hub
     * can show, has the label for updated programmes.
     */
    action: computed(() => {
      const group = isActiveProgram(program()) ? program().metadata!.group : 'UPDATED'
      return `FEED.PROGRAM.${group}.LABEL`
    }),

    /** Opens the programme, unless the user has tapped a link in its description. */
    open({ target }: MouseEvent) {
      if (!(target as Element).closest('a[href]')) void goToRun(program())
    },
  }
}
