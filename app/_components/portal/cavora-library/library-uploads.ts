import { computed, ref, watch } from 'vue'
import { type AttachmentUpload, removeFile } from '@/_components/media/extras-menu/attachments'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { useDraft } from '@/_core/drafts/use-draft'
import { sessionService } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import type { Library } from './library'

/** The data of the edit dialog. `write` is called with the new texts whenever the user changes them. */
export interface EditData {
  content: AttachmentUpload['content']
  write(content: AttachmentUpload['content']): void
}

/**
 * Whether an upload was cut off because the app ended. Such an upload comes from a stored draft, and so has
 * no AbortController. An upload whose screen was closed still has one, and continues.
 */
const wasInterrupted = ({ isUploaded, timeout }: AttachmentUpload) =>
  !isUploaded && !(timeout instanceof AbortController)

/**
 * Promises for the files that are being saved, by the path of their folder. If the user opens that folder
 * again, it waits for the promise.
 */
const RunningSaves = sessionService('RunningSaves', () => new Map<string, Promise<boolean>>())

/**
 * Manages new files for a folder. The user uploads them, gives each a title and description, and saves all of
 * them together.
 */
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
      if (!files.some(wasInterrupted)) return
      uploads.value = files.filter((file) => !wasInterrupted(file))
      FeedbackNotifications().warning('LIBRARY.UPLOADS.STOPPED')
    },
    { immediate: true },
  )

  const isSaving = ref(false)
  const hasTexts = ({ content }: AttachmentUpload) => !!(content?.title && content.description)

  /**
   * Returns the record of the folder, or undefined for the root. Throws an error if the record can't be
   * loaded, so that the files are not saved in the root by mistake.
   */
  async function findFolder() {
    if (!path) return undefined
    const found = folder() ?? (await library.readFolder(path))
    if (!found) throw new Error(`There is no folder ${path}`)
    return found
  }

  async function saveFiles() {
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

  const runningSaves = RunningSaves()
  const earlier = runningSaves.get(filesPath)

  /** Saves all files. Returns false if that fails or another save is running. */
  async function save() {
    if (isSaving.value) return false
    const saving = saveFiles().finally(() => runningSaves.delete(filesPath))
    runningSaves.set(filesPath, saving)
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
    /**
     * A promise that tells whether the files were saved, if a save was running when the folder was opened.
     * undefined if there was none.
     */
    earlier: earlier && waitFor(earlier),
    cancel() {
      for (const file of [...uploads.value]) removeFile(uploads.value, file)
      drop()
    },
  }
}
