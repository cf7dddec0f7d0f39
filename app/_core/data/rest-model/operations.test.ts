import { expect, it } from 'vitest'
import { computed } from 'vue'
import { useService } from '../for-tests'
import { ModelFactoryWrapper } from './model-factory-wrapper'

interface Note {
  token: string
  boardsId?: number
  board?: { id: number }
  likes: number
  /** A function that likes the note. The `map` option of the model adds it to each record. */
  like?: () => void
  quote?: Note
}

const service = useService()
const notes = ModelFactoryWrapper({
  apiRoot: 'https://notes.test',
  headers: { 'X-ORVN-Cavora': 'demo' },
})('/boards/{boardsId}/notes/{boardsNotesToken}{?page}')
const board = { boardsId: 1 }

it('adds the operations of a model to all its records and lists, however they are created', async () => {
  const Notes = notes.of<Note>({ defaults: { likes: 0 } }).with({
    instance: {
      isLiked() {
        return this.likes > 0
      },
    },
    list: {
      countLikes() {
        return this.reduce((sum, { likes }) => sum + likes, 0)
      },
    },
  })
  service.answer.data = [{ token: 'a', likes: 2 }, { token: 'b' }]
  const page = await Notes.query(board)
  expect([page.countLikes(), page.map((note) => note.isLiked())]).toEqual([2, [true, false]])
  expect(Notes.list([{ likes: 3 }]).countLikes()).toBe(3)
  expect(Notes.nested([{ token: 'c', likes: 4 }, null], board).countLikes()).toBe(4)

  const note = Notes.create({ ...board, likes: 1 })
  expect(note.isLiked()).toBe(true)
  await note.save()
  expect(service.last()[1]).toEqual([{ likes: 1 }])
})

it("sends a model's named action to the URL of that action, and checks the response as usual", async () => {
  const Notes = notes.of<Note>().with({
    namedActions: {
      ofBoards: { method: 'GET', url: '/boards/notes{?boards}', isArray: true, hasRetry: false },
      newest: { method: 'GET', url: '/boards/{boardsId}/newest' },
    },
  })
  service.answer = { data: [{ token: 'a' }], headers: { 'x-orvn-pagination': 'is-last=true' } }
  const page = await Notes.ofBoards({ boards: [1, 2] })
  expect([service.last()[0], service.seen[0]?.hasRetry]).toEqual([
    'GET /boards/notes?boards=1,2',
    false,
  ])
  expect([page.isLast, page[0]?.token]).toEqual([true, 'a'])

  await (await Notes.newest(board)).destroy()
  expect(service.last()[0]).toBe('DELETE /boards/1/notes/a')

  service.answer.data = {}
  await expect(Notes.ofBoards({})).rejects.toMatchObject({ status: 500 })
})

it('lets `afterRequest` change a response before `map` converts it', async () => {
  const Notes = notes.of<Note>({
    afterRequest(records) {
      for (const note of records) note.boardsId = note.board?.id ?? note.boardsId
    },
    map: { quote: (quote, note): Note | undefined => quote && Notes.nestedRecord(quote, note) },
  })
  service.answer.data = [{ token: 'a', board: { id: 2 }, quote: { token: 'q' } }, { token: 'b' }]
  const moved = { boardsId: 2, quote: { boardsId: 2, boardsNotesToken: 'q' } }
  expect([...(await Notes.query(board))]).toMatchObject([moved, board])
  expect(await Notes.create(board).save()).toMatchObject(moved)
})

it('keeps a record reactive when a function added by `map` changes it', async () => {
  const Notes = notes.of<Note>({ map: { like: (_, note) => () => void note.likes++ } })
  service.answer.data = { token: 'a', likes: 0 }
  const note = await Notes.get(board)
  const shown = computed(() => note.likes)
  expect(shown.value).toBe(0)
  note.like?.()
  expect(shown.value).toBe(1)
})

it('overrides the settings of the model and the service with those of an action', async () => {
  let count = 0
  const Notes = notes.of<Note>({
    actions: {
      base: { headers: { 'X-Count': () => String(++count) }, isLoginRequired: true },
      query: { headers: { 'X-ORVN-Cavora': null }, isLoginRequired: false },
      post: { hasRetry: 2 },
      delete: { headers: { 'X-Count': '' } },
    },
  })
  service.answer.data = [{ token: 'a' }]
  await Notes.query(board)
  await Notes.create(board).save()
  await (await Notes.get(board)).destroy()
  expect(
    service.seen.map(({ headers, isLoginRequired, hasRetry }) => [
      headers.get('X-ORVN-Cavora'),
      headers.get('X-Count'),
      isLoginRequired,
      hasRetry,
    ]),
  ).toEqual([
    [null, '1', false, undefined],
    ['demo', '2', true, 2],
    ['demo', '3', true, undefined],
    ['demo', null, true, undefined],
  ])
})
