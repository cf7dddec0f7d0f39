import { computed, reactive, ref, watch } from 'vue'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { tenantHeaders } from '@/_core/http/tenant-headers'
import { classifyFailure } from '@/_core/http/classify-failure'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { sessionService } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { breadcrumbs, type LibraryOwner, libraryOf } from './library'
import { setFileInUrl, openFolder } from './library-address'

export interface LibraryInputs extends LibraryOwner {
  /** The path of the folder to open first. */
  path?: string
  /** A file to which a link has led. The library opens it as soon as its list contains the file. */
  file?: LibraryItem | false
  /** The files that the user can browse in the viewer. By default, all files that have loaded. */
  files?: LibraryItem[]
  folders?: LibraryItem[]
  /** Whether each folder and file has its own URL, as on the screen of the hub's library. */
  hasStateNavigation?: boolean
}

/**
 * The folders that the user has opened in this session. With them, the breadcrumbs show the names of these
 * folders at once. Otherwise they would show slugs until each folder has loaded again.
 */
const SeenFolders = sessionService('SeenFolders', () => reactive(new Map<string, LibraryItem>()))

export function CavoraLibraryDirectiveController(inputs: LibraryInputs) {
  const library = computed(() => libraryOf(inputs))
  const path = ref('')
  const folder = computed(() => seenFolder(path.value))
  const isFolderLoading = ref(false)
  const fileToOpen = ref<LibraryItem>()
  const visits = useLifetime()
  const list = usePagedList<LibraryItem>((page) => library.value.read(path.value, page))
  /** Keys of folders whose records have loaded since this library opened. They are not requested again. */
  const loadedFolders = new Set<string>()

  watch(
    () => [inputs.hubsSlug, inputs.coursesSlug, inputs.stepsId, inputs.path],
    () => {
      fileToOpen.value = inputs.file || undefined
      loadedFolders.clear()
      visit(inputs.path)
    },
    { immediate: true },
  )

  /**
   * Returns the key under which a folder is remembered. Contains the language, because the names of folders
   * are translated.
   */
  function keyOf(path: string) {
    return `${tenantHeaders['X-ORVN-Language']} ${library.value.filesPath(path)}`
  }

  function seenFolder(path: string) {
    return SeenFolders().get(keyOf(path))
  }

  function rememberFolder(path: string, record: LibraryItem) {
    const key = keyOf(path)
    loadedFolders.add(key)
    SeenFolders().set(key, record)
  }

  function visit(target = '') {
    path.value = target.replace(/^\//, '')
    visits.renew()
    list.items = []
    void list.refresh()
    isFolderLoading.value = false
    if (path.value && !loadedFolders.has(keyOf(path.value))) void findFolder()
  }

  /**
   * Loads the record of the current folder, which says who may write into it. Opens the root if there is no
   * such folder.
   */
  async function findFolder() {
    const visit = visits.renew()
    isFolderLoading.value = true
    try {
      const found = await library.value.readFolder(path.value)
      if (visit.isOver) return
      if (found) rememberFolder(path.value, found)
      else navigate()
    } catch (failure) {
      reportUnexpected(failure)
      if (classifyFailure(failure) !== 'failed' && !visit.isOver) navigate()
    } finally {
      if (!visit.isOver) isFolderLoading.value = false
    }
  }

  // If a link has led to a file, load page after page until the list contains it.
  watch(
    () => list.isLoading,
    (isLoading) => {
      const { value: file } = fileToOpen
      if (
        isLoading ||
        list.hasFailed ||
        !file ||
        list.items.some(({ id }) => isSameId(id, file.id))
      )
        return
      if (!list.hasEnded) return void list.loadMore()
      fileToOpen.value = undefined
      FeedbackNotifications().error('FEEDBACK_LIBRARY_FILE_NOT_FOUND')
    },
  )

  /**
   * Opens a folder, or the root folder if there is no destination. If the user opens a file in the current
   * folder, `hasNotify` is false, so that the list stays as it is.
   */
  function navigate(destination: Partial<LibraryItem> = {}, hasNotify = true) {
    const isFile = destination.type === 'FILE'
    const target = (isFile ? destination.folder?.path : destination.path) ?? ''
    if (destination.id && !isFile) rememberFolder(target, destination as LibraryItem)
    if (inputs.hasStateNavigation) {
      setFileInUrl(path.value, isFile ? destination.id : undefined)
      // If the current folder does not exist, replace its history entry, so that the back button does not
      // lead to it.
      if (hasNotify) openFolder(target, destination.path === undefined ? 'replace' : true)
    } else if (hasNotify || target !== path.value) {
      fileToOpen.value = undefined
      visit(target)
    }
  }

  return reactive({
    library,
    path,
    folder,
    list,
    fileToOpen,
    /** The files that the user can browse in the viewer. */
    files: computed(() => list.items.filter(({ type }) => type !== 'FOLDER')),
    crumbs: computed(() =>
      breadcrumbs(path.value).map(({ name: slug, path: place }) => {
        const { content } = seenFolder(place) ?? {}
        const isLoading = isFolderLoading.value && place === path.value
        return { path: place, name: content?.name || content?.title || (isLoading ? '' : slug) }
      }),
    ),
    isWritable: computed(
      () =>
        scope.permissions?.includes('HUB_CONTENT') ||
        folder.value?.writeRoles?.some(({ id }) => isSameId(id, scope.role?.id)) ||
        false,
    ),
    navigate,
  })
}
