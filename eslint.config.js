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
      // Files are named after the screen or widget that they show.
      'vue/multi-word-component-names': 'off',
      // A prop that may be left out says so in its type.
      'vue/require-default-prop': 'off',
      // The web components of the screen kit have slots of their own.
      'vue/no-deprecated-slot-attribute': 'off',
      // Their events are written with capitals.
      'vue/v-on-event-hyphenation': 'off',
      // Markup from outside is cleaned where it is shown.
      'vue/no-v-html': ['error', { ignorePattern: '^(clean|translate)Markup\\(' }],
      // Layout is the formatter's.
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
