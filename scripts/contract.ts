import { fileURLToPath } from 'node:url'
import ts from 'typescript'

/** The types that app and server agree on: the calls of each interface, and what every answer holds. */
export function readContract() {
  const files = ['rest', 'action', 'envelope'].map(name => fileURLToPath(new URL(`../contract/${name}.ts`, import.meta.url)))
  const program = ts.createProgram(files, { strict: true, noEmit: true, lib: ['lib.es5.d.ts'], types: [] })
  const checker = program.getTypeChecker()
  const [rest, action, envelope] = files.map((file) => {
    const exported = checker.getExportsOfModule(checker.getSymbolAtLocation(program.getSourceFile(file)!)!)
    return checker.getDeclaredTypeOfSymbol(exported.find(({ name }) => ['RestApi', 'ActionApi', 'ApiEnvelope'].includes(name))!)
  })
  return { checker, rest, action, envelope }
}
