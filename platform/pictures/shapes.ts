/** Fills the canvas with a vertical gradient. Each stop has a height and a colour. */
export const backdrop = (...stops: [y: number, color: string][]) => `
  <linearGradient id="backdrop" gradientUnits="userSpaceOnUse" x2="0" y1="-400" y2="2400">
    ${stops.map(([y, color]) => `<stop offset="${(y + 400) / 2800}" stop-color="${color}"/>`).join('')}
  </linearGradient>
  <path d="M0-400h1600V2400H0z" fill="url(#backdrop)"/>`

/** Draws the sun or the moon, with a soft halo. */
export const glow = (x: number, y: number, radius: number, color: string) =>
  [3.2, 2.1, 1.45, 1]
    .map(
      (size, index) =>
        `<circle cx="${x}" cy="${y}" r="${radius * size}" fill="${color}" opacity="${[0.1, 0.16, 0.3, 1][index]}"/>`,
    )
    .join('')

/** Draws a range of hills from edge to edge. Their outline combines two waves, so that it looks natural. */
export function hills(top: number, rise: number, shift: number, fill: string) {
  const points = Array.from({ length: 81 }, (_, index) => {
    const x = index * 20
    const wave = Math.sin(x / 260 + shift) * 0.65 + Math.sin(x / 117 + shift * 2.3) * 0.35
    return `${x} ${Math.round(top - wave * rise)}`
  })
  return `<path d="M${points.join('L')}V2400H0z" fill="${fill}"/>`
}

/** Draws a broad tree: trunk, crown and the light on it. */
export const tree = (x: number, foot: number, size: number, crown: string, light: string) => `
  <g transform="translate(${x} ${foot}) scale(${size / 100})">
    <path d="M-5 0 -3-60 -18-78 -14-81 -2-68 1-92 6-92 4-66 17-80 20-76 4-56 6 0z" fill="#2B2A33"/>
    <path d="M-58-96c-14-30 8-52 26-52 4-28 58-34 68-4 26 0 38 30 22 52 4 26-34 34-50 20-16 12-60 14-66-16z" fill="${crown}"/>
    <path d="M-40-118c-4-18 10-28 24-26 8-18 34-18 40-4-20-2-28 8-30 18-14-4-26 0-34 12z" fill="${light}" opacity=".55"/>
  </g>`
