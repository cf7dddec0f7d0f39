import vue from 'eslint-plugin-vue'
import { defineConfig, globalIgnores } from 'eslint/config'
import typescript from 'typescript-eslint'
import { importsPointDown } from './scripts/imports-point-down.js'

export default defineConfig(
  globalIgnores(['dist/', 'android/', 'ios/', 'test-results/']),
  typescript.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: typescript.parser } },
    rules: {
      // Allow component names of a single word, because files are named after the screen or widget that they
      // show.
      'vue/multi-word-component-names': 'off',
      // Don't require default values for optional props: their type already shows that they are optional.
      'vue/require-default-prop': 'off',
      // Allow the native `slot` attribute, which the web components of the UI kit use.
      'vue/no-deprecated-slot-attribute': 'off',
      // Allow event names in camel case, such as `ionChange`, because the UI kit uses them.
      'vue/v-on-event-hyphenation': 'off',
      // Allow `v-html` only with the result of `cleanMarkup` or `translateMarkup`, which remove unsafe
      // markup.
      'vue/no-v-html': ['error', { ignorePattern: '^(clean|translate)Markup\\(' }],
      // Turn off the rules about layout, because the formatter (Prettier) takes care of it.
      'vue/html-indent': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
    },
  },
  {
    files: ['app/**/*.vue'],
    ignores: ['app/_core/ui/app-picture.vue', 'app/_core/ui/modal-crop-image.vue'],
    rules: {
      'vue/no-restricted-html-elements': [
        'error',
        { element: 'img', message: 'It may be missing: take <AppPicture>.' },
      ],
    },
  },
  {
    rules: {
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_' },
      ],
    },
  },
  {
    files: ['app/**'],
    ignores: ['**/*.test.ts', 'app/_core/kernel/storage.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['localStorage', 'sessionStorage'].map((name) => ({
          name,
          message: 'It may be full or forbidden: take the one of kernel/storage.',
        })),
      ],
    },
  },
  {
    files: ['app/**/*.{ts,vue}'],
    plugins: { house: { rules: { 'imports-point-down': importsPointDown } } },
    rules: { 'house/imports-point-down': 'error' },
  },
)
