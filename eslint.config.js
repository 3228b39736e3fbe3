import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import outermost from './scripts/outermost.mjs'

function forbid(message, files, forbidden) {
  return { files, rules: { 'no-restricted-imports': ['error', { patterns: forbidden.map(regex => ({ regex, message })) }] } }
}

/** Imports point one way: pages → components → subjects → common, platform, language → rules → contract. */
const below = (files, ...forbidden) => forbid('Imports point from pages down to rules.', files, forbidden)

/** On the server, too: subjects and sites → rules → answers, session → world. */
const served = (room, forbidden) => ({
  ...forbid('What several answers share is a rule, which knows none of them.', [`server/${room}/*`], ['src/(?!rules)', forbidden]),
  ignores: ['**/*.test.ts', 'server/subjects/index.ts'],
})

/** What the type check lets through, and the engines of older phones do not know. */
const younger = [
  'CallExpression[callee.property.name="at"]',
  'Identifier[name=/^(Intl|structuredClone)$/]',
  'Literal[regex.pattern=/\\\\p\\{|\\(\\?<[=!]/i]',
].map(selector => ({ selector, message: 'Older phones do not know this.' }))

export default ts.config(
  { ignores: ['dist', 'node_modules', 'src/pages.json', 'test-results'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    plugins: { own: { rules: { outermost } } },
    rules: {
      'own/outermost': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      'vue/no-deprecated-html-element-is': 'off',
    },
  },
  {
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      'eqeqeq': ['error', 'smart'],
      'no-console': ['error', { allow: ['info', 'warn', 'error'] }],
    },
  },
  below(['src/components/**'], '^@/pages'),
  below(['src/subjects/**'], '^@/pages', '^@/components'),
  below(['src/common/**', 'src/platform/**', 'src/language/**'], '^@/pages', '^@/components', '^@/subjects'),
  below(['src/rules/**'], '^@/(?!rules)', '^vue$'),
  forbid('Only rules are shared with the app.', ['server/**'], ['src/(?!rules)']),
  served('subjects', '^\\./|^\\.\\./(app|catchUp|sites)'),
  served('sites', '^\\.\\./(app|subjects)'),
  served('rules', '^\\.\\./(app|catchUp|sites|subjects)'),
  served('world', '^\\.\\./(app|catchUp|sites|subjects|rules|answers|session)'),
  {
    files: ['src/**'],
    ignores: ['**/*.test.ts'],
    rules: { 'no-restricted-syntax': ['error', ...younger], 'vue/no-restricted-syntax': ['error', ...younger] },
  },
  { files: ['scripts/**'], rules: { 'no-console': 'off' } },
)
