import { dirname, join, relative, sep } from 'node:path'
import { floors } from '../floors.js'

const app = join(import.meta.dirname, '../app')

/**
 * The levels of all other code: files directly in `app/_core`, the shared widgets, the features, and files
 * directly in `app`. A higher level may import from a lower one.
 */
const [coreFiles, widgets, features, root] = [0, 1, 2, 3].map((step) => floors.length + step)

/** Returns the folder of a file and its level. Returns undefined for files outside `app`. */
function placeOf(file) {
  const [top, ...rest] = relative(app, file).split(sep)
  if (top === '..') return undefined
  if (rest.length === 0) return { name: 'app', height: root }
  if (top !== '_core') return { name: top, height: top === '_components' ? widgets : features }
  if (rest.length === 1) return { name: top, height: coreFiles }
  return { name: `_core/${rest[0]}`, height: floors.indexOf(rest[0]) }
}

const isCore = ({ height }) => height <= coreFiles

/** A linter rule: a folder must not import from a higher one, and a feature must not import from another. */
export const importsPointDown = {
  create({ filename, report }) {
    const own = placeOf(filename)
    const isTest = filename.endsWith('.test.ts')

    function check({ source, importKind, exportKind }) {
      const path = source?.value
      if (typeof path !== 'string' || !/^(\.|@\/)/.test(path)) return
      const other = placeOf(
        path[0] === '@' ? join(app, path.slice(2)) : join(dirname(filename), path),
      )
      if (!other || other.name === own.name || other.height < own.height) return
      // Types are not part of a build, and a test may combine folders of different levels.
      const isHarmless = isTest || importKind === 'type' || exportKind === 'type'
      if (isHarmless && isCore(other)) return
      const message = `${own.name} may not import ${other.name}: hand it in, or move it down.`
      report({ node: source, message })
    }

    return {
      Program(node) {
        if (own.height < 0) report({ node, message: `${own.name} needs its place in floors.js.` })
      },
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    }
  },
}
