import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import ts from 'typescript'
import type { Plugin } from 'vite'
import { readContract } from './contract'

const at = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url))

const { Any, Unknown, Never, NonPrimitive, Undefined, Null, StringLike, NumberLike, BooleanLike, Literal } = ts.TypeFlags
const is = (flags: ts.TypeFlags) => (type: ts.Type) => (type.flags & flags) !== 0
const unique = <Item>(items: Item[]) => [...new Set(items)]

/** A field of a record: what it may hold beside nothing at all. */
interface Field { name: string, types: ts.Type[], optional: boolean }

/** Writes, with the functions of `src/common/req/shapes.ts`, what types promise. Each record is written once. */
function writer(checker: ts.TypeChecker) {
  const names = new Map<string, string>()
  const records = new Map<string, string>()
  const seen: ts.Type[] = []

  const isList = (type: ts.Type) => checker.isArrayLikeType(type)
  const membersOf = (type: ts.Type) => type.isUnion() ? type.types : [type]

  /** Where records of several kinds are taken together, what only some of them have is optional. */
  function fieldsOf(kinds: ts.Type[]): Field[] {
    return unique(kinds.flatMap(kind => checker.getPropertiesOfType(kind).map(({ name }) => name))).map((name) => {
      const those = kinds.map(kind => checker.getPropertyOfType(kind, name))
      const types = unique(those.flatMap(field => field ? membersOf(checker.getTypeOfSymbol(field)) : []))
      const optional = types.some(is(Undefined)) || those.some(field => !field || field.flags & ts.SymbolFlags.Optional)
      return { name, types: types.filter(type => !is(Undefined)(type)), optional }
    })
  }

  const fields = (those: Field[]) => those
    .map(({ name, types, optional }) => `${JSON.stringify(name)}: ${optional ? `optional(${shape(types)})` : shape(types)}`).join(', ')

  function record(kinds: ts.Type[]) {
    const [entry] = checker.getIndexInfosOfType(kinds[0])
    if (entry) return `named(${shape(membersOf(entry.type))})`

    const key = kinds.map(kind => seen.includes(kind) ? seen.indexOf(kind) : seen.push(kind) - 1).join()
    const known = names.get(key)
    if (known) return known
    const name = `${(kinds[0].aliasSymbol ?? kinds[0].symbol)?.name.replace('__type', '') || 'Part'}${names.size}`
    names.set(key, name)

    const all = fieldsOf(kinds)
    const spare = all.every(({ optional }) => optional)
    const code = all.length ? `record(() => ({ ${fields(all)} })${spare ? ', true' : ''})` : 'anything'
    const same = records.get(code) ?? (all.length ? name : code)
    if (all.length) records.set(code, same)
    names.set(key, same)
    return same
  }

  /** Whether nothing at all can stand for it: it holds lists, and what may be missing. */
  const holdsRows = (type: ts.Type): boolean =>
    isList(type) || is(ts.TypeFlags.Object)(type) && fieldsOf([type]).every(({ types, optional }) => optional || types.every(holdsRows))

  /** Records of several kinds are told apart by a field that has its own values in each, or in some of them, which are told apart in turn. */
  function object(kinds: ts.Type[]): string {
    const having = (field: string, value: ts.Type) => kinds.filter(kind => fieldsOf([kind]).some(({ name, types }) => name === field && types.includes(value)))
    const field = kinds.length > 1 && fieldsOf(kinds).find(({ name, types }) =>
      types.every(is(Literal)) && kinds.every(kind => checker.getPropertyOfType(kind, name)) && types.every(value => having(name, value).length < kinds.length))
    if (!field) return record(kinds)
    const byValue = field.types.map(value => `${checker.typeToString(value)}: ${object(having(field.name, value))}`)
    return `kinds('${field.name}', { ${byValue.join(', ')} })`
  }

  function shape(types: ts.Type[]): string {
    if (types.every(is(Null)) || types.some(is(Any | Unknown | Never | NonPrimitive))) return 'anything'
    const lists = types.filter(isList)
    const objects = types.filter(type => !isList(type) && is(ts.TypeFlags.Object | ts.TypeFlags.Intersection)(type))
    const texts = types.filter(is(StringLike))
    const blank = texts.length === 1 && texts[0].isStringLiteral() && !texts[0].value
    const shapes = [
      types.some(is(Null)) && 'none',
      texts.length > 0 && (blank ? 'blank' : 'text'),
      types.some(is(NumberLike)) && 'number',
      types.some(is(BooleanLike)) && 'flag',
      lists.length > 0 && `list(${shape(unique(lists.flatMap(type => checker.getTypeArguments(type as ts.TypeReference).flatMap(membersOf))))})`,
      objects.length > 0 && object(objects),
    ].filter(shape => shape !== false)
    return shapes.length === 1 ? shapes[0] : `either(${shapes.join(', ')})`
  }

  return { fieldsOf, fields, shape, holdsRows, records }
}

/** The shapes of all answers on each interface, and the calls that count once for each attempt, as code. */
function writeShapes() {
  const { checker, rest, action, envelope } = readContract()

  function moduleOf(api: ts.Type) {
    const { fieldsOf, fields, shape, holdsRows, records } = writer(checker)
    const any = fields(fieldsOf([envelope]).filter(({ optional }) => optional))
    const verdicts: Record<string, string> = {}
    const listing: string[] = []
    const calls = fieldsOf([api]).flatMap(({ name, types }) => {
      const { fields: sent, data, more, verdict, rows } = Object.fromEntries(fieldsOf(types).map(field => [field.name, field]))
      if (verdict) verdicts[name] = (verdict.types[0] as ts.StringLiteralType).value
      const paged = fieldsOf(sent.types).some(({ name }) => name === 'page' || name === 'pageNum')
      if (rows || paged && data.types.every(holdsRows)) listing.push(name)
      const beside = more ? fieldsOf(more.types).map(field => ({ ...field, optional: true })) : []
      const code = fields([data, ...beside].filter(({ types }) => shape(types) !== 'anything'))
      return code ? `  ${JSON.stringify(name)}: { ${code} },` : []
    })
    return [
      // one file that both shared would become part of the first load
      readFileSync(at('src/common/req/shapes.ts')),
      ...[...records].map(([code, name]) => `const ${name} = ${code}`),
      `export default answers({ ${any} }, {`,
      ...calls,
      `}, ${JSON.stringify(verdicts)}, ${JSON.stringify(listing)})`,
    ].join('\n')
  }

  const once = [rest, action].flatMap(api => checker.getPropertiesOfType(api)).flatMap((call) => {
    const about = checker.getTypeOfSymbol(call).getProperty('once')
    const fields = about && checker.getTypeOfSymbol(about)
    return fields ? [[call.name, (fields.isUnion() ? fields.types : [fields]).map(field => (field as ts.StringLiteralType).value).filter(Boolean)]] : []
  })

  return { rest: moduleOf(rest), action: moduleOf(action), once: `export default ${JSON.stringify(Object.fromEntries(once))}` }
}

const MODULES = ['rest', 'action', 'once'] as const

/** What the contract promises of every answer, and of what is sent again, as modules `virtual:shapes/…` of the app. */
export function contractShapes(): Plugin {
  // the build names the files of the app after the places of their modules
  const place = (name: string) => at(`src/shapes/${name}.ts`)
  let shapes: Record<typeof MODULES[number], string> | undefined
  return {
    name: 'contract-shapes',
    resolveId(id, _, options) {
      const [, name] = /^(?:virtual:|.*\/src\/)shapes\/(rest|action|once)\b/.exec(id) ?? []
      // who looks for packages before the start would read the place from the disk
      return name && ((options as { scan?: boolean }).scan ? id : place(name))
    },
    load(id) {
      const name = MODULES.find(name => place(name) === id)
      return name && (shapes ??= writeShapes())[name]
    },
    handleHotUpdate({ file, server, modules }) {
      if (!file.startsWith(at('contract/'))) return
      shapes = undefined
      return [...modules, ...MODULES.flatMap(name => server.moduleGraph.getModuleById(place(name)) ?? [])]
    },
  }
}
