/** A group of file types, such as images. A screen can let the user choose only files of one group. */
export interface FileTypeGroup {
  name: string
  /** The extensions of the files in the group, in lower case and with their dots. */
  extensions: string[]
}

const extensionsOf = {
  AUDIO: 'aac aif aiff amr asf iff m3u m4a mid midi mp3 mpa oga ogx wav weba wma 3gp 3g2',
  COMPRESSED: 'bz bz2 rar tar zip 7z',
  FONT: 'eot otf ttf woff woff2',
  DOCUMENT:
    'abw azw csv doc docm docx dot dotm dotx epub mdb odp ods odt pdf pot ppa pps ppt potm potx ppam ppsm ppsx pptm pptx rtf txt vsd xls xlt xla xlsx xltx xlsm xltm xlam xlsb',
  IMAGE: 'gif ico jpeg jpg png svg tif tiff webp',
  OTHER: 'arc bin mpkg',
  PRESENTATION: 'odp pdf ppt vsd',
  PROGRAMMING: 'csh css htm html jar js json sh swf ts txt xhtml xml xul',
  SPREADSHEET: 'csv ods xls xlsx',
  TEXT: 'css csv htm html ics txt',
  VIDEO: '3gp 3g2 3gpp 3gpp2 asf avi flv m4v mov mp4 mpeg mpg ogv ogx rm srt swf vob webm wmv',
}

type Name = keyof typeof extensionsOf

const group = (name: string, ...parts: Name[]): FileTypeGroup => ({
  name,
  extensions: parts.flatMap((part) => extensionsOf[part].split(' ').map((word) => `.${word}`)),
})

const groups = Object.fromEntries(
  (Object.keys(extensionsOf) as Name[]).map((name) => [name, group(name, name)]),
) as Record<Name, FileTypeGroup>

export const FILES_CONSTANTS = {
  error: {
    /** The `status` of the error for a chosen file that is not of the requested type. */
    NOT_ALLOWED: 0,
  },
  type: { ...groups, IMAGE_OR_VIDEO: group('IMAGE_OR_VIDEO', 'IMAGE', 'VIDEO') },
}

export type FileTypeName = keyof typeof FILES_CONSTANTS.type
