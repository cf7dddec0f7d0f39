import { computed, nextTick, reactive, ref, type Ref, shallowRef, watch } from 'vue'
import { type Choice, personOf, useLookUp } from './look-up'
import { choose, decode, edit, encode, type MentionText, piecesOf, searchAt } from './mentions'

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
  const lookUp = useLookUp()
  const activeIndex = ref(0)

  watch(body, (stored) => stored === encode(shown.value) || (shown.value = decode(stored)))
  watch(
    () => search.value?.q,
    (q) => {
      activeIndex.value = 0
      if (q) void lookUp.findChoices(q, shown.value.mentions)
      else lookUp.close()
    },
  )

  function write(next: MentionText, place: number) {
    shown.value = next
    caret.value = place
    body.value = encode(next)
  }

  async function select(choice: Choice) {
    if (!search.value) return
    const chosen = choose(shown.value, search.value, personOf(choice))
    write(chosen.shown, chosen.caret)
    await nextTick()
    field.value?.focus()
    field.value?.setSelectionRange(chosen.caret, chosen.caret)
  }

  function press(key: KeyboardEvent) {
    const { choices, isLoading } = lookUp
    if (choices.length === 0 || isLoading || key.isComposing) return
    const move = (steps: number) =>
      (activeIndex.value = (activeIndex.value + steps + choices.length) % choices.length)
    const action = {
      ArrowDown: () => move(1),
      ArrowUp: () => move(-1),
      Enter: () => select(choices[activeIndex.value]!),
      Escape: lookUp.close,
    }[key.key]
    if (!action) return
    key.preventDefault()
    key.stopPropagation()
    void action()
  }

  return reactive({
    text: computed(() => shown.value.text),
    pieces: computed(() => piecesOf(shown.value)),
    lookUp,
    activeIndex,
    select,
    press,
    followCaret: () => (caret.value = field.value!.selectionEnd),
    type() {
      const { value, selectionEnd } = field.value!
      write(edit(shown.value, value, selectionEnd), selectionEnd)
    },
  })
}
