export type Token =
  | { kind: 'number'; value: number }
  | { kind: 'text'; value: string }
  | { kind: 'name'; value: string }
  | { kind: 'sign'; value: string }

const number = String.raw`(?<number>(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?)`
const text = String.raw`'(?<single>(?:[^'\\]|\\.)*)'|"(?<double>(?:[^"\\]|\\.)*)"`
const name = String.raw`(?<name>[\p{L}_$][\p{L}\p{N}_$]*)`
const sign = String.raw`(?<sign>[!=]==?|[<>]=|&&|\|\||[-+*/%!<>=?:;,.|(){}[\]])`
const pattern = new RegExp(String.raw`\s*(?:${number}|${text}|${name}|${sign}|$)`, 'isuy')

export function tokenize(expression: string): Token[] {
  const tokens: Token[] = []
  pattern.lastIndex = 0
  while (pattern.lastIndex < expression.length) {
    const found = pattern.exec(expression)
    if (!found) throw new SyntaxError(`Unreadable sign in: ${expression}`)
    const { number, single, double, name, sign } = found.groups!
    if (number !== undefined) tokens.push({ kind: 'number', value: Number(number) })
    else if (name !== undefined) tokens.push({ kind: 'name', value: name })
    else if (sign !== undefined) tokens.push({ kind: 'sign', value: sign })
    else if ((single ?? double) !== undefined) {
      tokens.push({ kind: 'text', value: readEscapes((single ?? double)!) })
    }
  }
  return tokens
}

const escapes: Record<string, string> = { n: '\n', r: '\r', t: '\t' }

const readEscapes = (text: string) =>
  text.replace(/\\(?:u([\da-f]{4})|(.))/gis, (_, code: string | undefined, sign: string) =>
    code ? String.fromCharCode(parseInt(code, 16)) : (escapes[sign] ?? sign),
  )
