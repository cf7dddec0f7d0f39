import { svg } from './frame.ts'

/** A grey placeholder, for example for a missing cover picture. */
export const placeholder = svg(
  640,
  360,
  [0, 0, 640, 360],
  `<path fill="#e9ecef" d="M0 0h640v360H0z"/>
  <g fill="none" stroke="#b4bcc4" stroke-width="8" stroke-linejoin="round">
    <rect x="260" y="135" width="120" height="90" rx="10"/>
    <path d="m264 210 36-34 26 24 18-16 32 28"/>
    <circle cx="344" cy="162" r="7"/>
  </g>`,
)
