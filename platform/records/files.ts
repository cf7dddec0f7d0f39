import { extname } from 'node:path'
import type { FileRecord } from '../../app/_core/data/records/file-record.ts'
import { mimeTypes } from '../../app/_core/files/mime-types.ts'
import { localDeployment } from '../../settings/deployment.ts'
import { sheets } from '../documents/sheets.ts'
import { voiceAnswer } from './programs/voice-answer.ts'
import { tune } from '../media/tune.ts'
import type { Whole } from './whole.ts'

const types = { image: 'IMAGE', video: 'VIDEO', audio: 'AUDIO' } as const

/** Creates the record of a file. Its type follows from the extension in its name. */
export function fileRecord(id: number, name: string, length: number): Whole<FileRecord> {
  const extension = extname(name).toLowerCase()
  const mimeType = mimeTypes[extension] ?? 'application/octet-stream'
  return {
    id,
    filename: name.slice(0, name.length - extension.length),
    extension,
    mimeType,
    type: types[mimeType.split('/')[0] as keyof typeof types] ?? 'OTHER',
    status: 'AVAILABLE',
    url: `${localDeployment.CAVORA_API_HOST}/files/v1/${id}/view`,
    length,
  }
}

/** The file id of a short course video. It shows the right speed for chest compressions. */
export const heartRhythmVideo = 9001

/** The file id of a webinar recording that always remains in the state "being encoded". */
export const encodingVideo = 9022

/**
 * The records of all files, except for pictures that the platform draws. Any other file id stands for such a
 * picture.
 */
export const files: Whole<FileRecord>[] = [
  fileRecord(heartRhythmVideo, 'heart-rhythm.mp4', 184_217),
  fileRecord(voiceAnswer.id, voiceAnswer.name, voiceAnswer.bytes.length),
  { ...fileRecord(encodingVideo, 'questions.mp4', 0), status: 'ENCODING' },
  fileRecord(tune.id, tune.name, tune.bytes.length),
  ...[...sheets].map(([id, bytes]) => fileRecord(id, `sheet-${id}.pdf`, bytes.length)),
]
