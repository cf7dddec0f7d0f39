import { computed, ref, watch } from 'vue'
import { type AttachmentUpload, removeFile } from '@/_components/media/extras-menu/attachments'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { useDraft } from '@/_core/drafts/use-draft'
import { userService } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import type { Library } from './library'

/** What the edit modal gets: the texts of a file, and where new ones go as they are typed. */
export interface EditData {
  content: AttachmentUpload['content']
  write(content: AttachmentUpload['content']): void
}

/** The app has ended under it; while it runs, uploads go on without their screen. */
const isLost = ({ isUploaded, timeout }: AttachmentUpload) =>
  !isUploaded && !(timeout instanceof AbortController)

/** By folder. Who leaves it and opens it again finds there what is being saved. */
const BeingSaved = userService('FilesBeingSaved', () => new Map<string, Promise<boolean>>())

/** Files on their way into a folder: each is uploaded, gets its texts, and then all are saved. */
export function useLibraryUploads(
  library: Library,
  path: string,
  folder: () => LibraryItem | undefined,
) {
  const filesPath = library.filesPath(path)
  const { draft: uploads, drop } = useDraft<AttachmentUpload[]>(`uploads-${filesPath}`, [])
  watch(
    uploads,
    (files) => {
      if (!files.some(isLost)) return
      uploads.value = files.filter((file) => !isLost(file))
      FeedbackNotifications().warning('LIBRARY.UPLOADS.STOPPED')
    },
    { immediate: true },
  )

  const isSaving = ref(false)
  const hasTexts = ({ content }: AttachmentUpload) => !!(content?.title && content.description)

  /** None is the top of the library: a file never goes there because its folder could not be read. */
  async function findFolder() {
    if (!path) return undefined
    const found = folder() ?? (await library.readFolder(path))
    if (!found) throw new Error(`There is no folder ${path}`)
    return found
  }

  async function store() {
    try {
      const folder = await findFolder()
      const items = uploads.value.map(({ content, fileId, type }): Partial<LibraryItem> => ({
        content,
        fileId,
        fileType: type,
        folder,
        libraryFileType: 'FILE_BASED',
        type: 'FILE',
      }))
      await library.save(items, path)
      FeedbackNotifications().success('LIBRARY.FEEDBACK.FILE_SAVE_SUCCESS')
      return true
    } catch {
      FeedbackNotifications().error('LIBRARY.FEEDBACK.FILE_SAVE_ERROR')
      return false
    }
  }

  async function waitFor(saving: Promise<boolean>) {
    isSaving.value = true
    const isSaved = await saving
    if (isSaved) drop()
    isSaving.value = false
    return isSaved
  }

  const beingSaved = BeingSaved()
  const earlier = beingSaved.get(filesPath)

  /** Whether it has worked. */
  async function save() {
    if (isSaving.value) return false
    const saving = store().finally(() => beingSaved.delete(filesPath))
    beingSaved.set(filesPath, saving)
    return waitFor(saving)
  }

  return {
    filesPath,
    uploads,
    hasAttachments: computed(() => uploads.value.length > 0),
    hasTexts,
    canSubmit: computed(
      () => !isSaving.value && uploads.value.every((file) => file.isUploaded && hasTexts(file)),
    ),
    isSaving,
    save,
    /** The same, of what was being saved when the folder was opened. */
    earlier: earlier && waitFor(earlier),
    cancel() {
      for (const file of [...uploads.value]) removeFile(uploads.value, file)
      drop()
    },
  }
}
