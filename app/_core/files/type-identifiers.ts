import { FILES_CONSTANTS, type FileTypeName } from './files-constants'

/*
 * The type identifiers of files, which the native file picker of iOS uses. The web view's picker uses
 * extensions instead.
 */

const utisOf: Record<FileTypeName, string[]> = {
  AUDIO: ['public.audio'],
  COMPRESSED: [
    'com.allume.stuffit-archive',
    'com.pkware.zip-archive',
    'org.gnu.gnu-tar-archive',
    'org.gnu.gnu-zip-archive',
    'org.gnu.gnu-zip-tar-archive',
    'public.tar-archive',
  ],
  FONT: ['public.font'],
  DOCUMENT: ['public.composite-content', 'public.data', 'public.presentation'],
  IMAGE: ['public.image'],
  OTHER: ['public.archive', 'public.data', 'public.executable'],
  PRESENTATION: ['public.data', 'public.presentation'],
  PROGRAMMING: [
    'public.archive',
    'public.data',
    'public.executable',
    'public.plain-text',
    'public.source-code',
    'public.text',
  ],
  SPREADSHEET: ['public.data'],
  TEXT: ['public.text', 'public.plain-text'],
  VIDEO: ['public.movie'],
  IMAGE_OR_VIDEO: ['public.image', 'public.movie'],
}

/**
 * Returns the iOS type identifiers for file extensions, sorted and without duplicates. Each extension must
 * begin with a dot. If several groups of file types contain an extension, the first group determines its
 * identifiers.
 */
export function getUtis(extensions: string[]) {
  const groups = Object.values(FILES_CONSTANTS.type)
  const utis = extensions.flatMap((extension) => {
    const group = groups.find((group) => group.extensions.includes(extension))
    return group ? utisOf[group.name as FileTypeName] : []
  })
  return [...new Set(utis)].sort()
}
