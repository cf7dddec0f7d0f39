import { computed, nextTick, reactive, ref, type Ref, shallowRef, watch } from 'vue'
import { type Choice, personOf, useMentionSuggestions } from './mention-suggestions'
import {
  decode,
  encode,
  insertMention,
  type MentionText,
  searchAt,
  splitAtMentions,
  updateMentions,
} from './mentions'

/**
 * Controls a text field with mentions. `body` is the text as it is stored, with the id of each mentioned
 * person. The field itself shows only their names.
 */
export function NetworkContactsMentionController(
  body: Ref<string>,
  field: Readonly<Ref<HTMLTextAreaElement | null>>,
) {
  const shown = shallowRef(decode(body.value))
  const caret = ref(0)
  const search = computed(() => searchAt(shown.value, caret.value))
  const suggestions = useMentionSuggestions()
  const activeIndex = ref(0)

  watch(body, (stored) => stored === encode(shown.value) || (shown.value = decode(stored)))
  watch(
    () => search.value?.q,
    (q) => {
      activeIndex.value = 0
      if (q) void suggestions.findChoices(q, shown.value.mentions)
      else suggestions.close()
    },
  )

  function setText(next: MentionText, caretPosition: number) {
    shown.value = next
    caret.value = caretPosition
    body.value = encode(next)
  }

  async function select(choice: Choice) {
    if (!search.value) return
    const chosen = insertMention(shown.value, search.value, personOf(choice))
    setText(chosen.shown, chosen.caret)
    await nextTick()
    field.value?.focus()
    field.value?.setSelectionRange(chosen.caret, chosen.caret)
  }

  function handleKey(key: KeyboardEvent) {
    const { choices, isLoading } = suggestions
    if (choices.length === 0 || isLoading || key.isComposing) return
    const move = (steps: number) =>
      (activeIndex.value = (activeIndex.value + steps + choices.length) % choices.length)
    const action = {
      ArrowDown: () => move(1),
      ArrowUp: () => move(-1),
      Enter: () => select(choices[activeIndex.value]!),
      Escape: suggestions.close,
    }[key.key]
    if (!action) return
    key.preventDefault()
    key.stopPropagation()
    void action()
  }

  return reactive({
    text: computed(() => shown.value.text),
    pieces: computed(() => splitAtMentions(shown.value)),
    suggestions,
    activeIndex,
    select,
    handleKey,
    updateCaret: () => (caret.value = field.value!.selectionEnd),
    handleInput() {
      const { value, selectionEnd } = field.value!
      setText(updateMentions(shown.value, value, selectionEnd), selectionEnd)
    },
  })
}
