import { computed, reactive, ref, watch } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { attempt } from '../webinar/attempt'
import type { ShortenerData } from './cavora-shortener-url'

/** The time after the last keystroke before the text is checked, in milliseconds. */
const delay = 1000
const minlength = 2
export const maxlength = 300

export function CavoraShortenerUrlModalController(data: ShortenerData) {
  const prefix = translate('SHORTEN_URL.PREFIX')
  const preview = ref(data.defaultShortenUrl ?? '')
  /** The suffix of the short URL, as the user is typing it. */
  const text = ref(preview.value.replace(prefix, ''))
  /** The suffix to check for availability: the typed text after a pause, or undefined if it is too short. */
  const suffix = ref<string | undefined>(text.value)
  /** The last suffix that was checked and is available. */
  const checkedSuffix = ref<string>()
  const checking = ref(false)
  const keystrokes = useLifetime()

  watch(text, async (typed) => {
    const keystroke = keystrokes.renew()
    await pause(delay)
    if (!keystroke.isOver) suffix.value = typed.trim().length < minlength ? undefined : typed.trim()
  })

  watch(suffix, async function check(slug) {
    if (!slug) return
    checking.value = true
    const isFree = await attempt(data.checkAvailability(slug), {
      success: 'EVENT_SHORTEN_URL.FEEDBACK.AVAILABLE',
      error: 'EVENT_SHORTEN_URL.FEEDBACK.IN_USE',
    })
    checking.value = false
    if (!isFree) return
    checkedSuffix.value = slug
    preview.value = prefix + slug
  })

  const canSave = computed(() => !!suffix.value && suffix.value === checkedSuffix.value)
  return reactive({ text, preview, checkedSuffix, checking, canSave })
}
