import { reactive, watch } from 'vue'

/**
 * Makes the animation of the progress ring reach its end early, and then bounce back three times, each time
 * less.
 */
function bounce(time: number) {
  const hop = (middle: number, height: number) => 1 - height + 7.5625 * (time - middle / 2.75) ** 2
  if (time < 1 / 2.75) return hop(0, 1)
  if (time < 2 / 2.75) return hop(1.5, 1 / 4)
  return time < 2.5 / 2.75 ? hop(2.25, 1 / 16) : hop(2.625, 1 / 64)
}

/**
 * The easing functions by name. Each takes the elapsed part of the time and returns the progress of the
 * animation, both from 0 to 1.
 */
const easings = new Map<string, (time: number) => number>([
  ['bounce', bounce],
  ['easeIn', (time) => time ** 3],
  ['easeOut', (time) => 1 - (1 - time) ** 3],
  ['easeInOut', (time) => (1 - Math.cos(Math.PI * time)) / 2],
])

interface Motion {
  percent: number
  /** The time (ms) for the delay and the animation together. The delay is a quarter of it. */
  duration: number
  easing: string
}

/** Animates the ring to each new percentage. `done` is the progress of the animation, from 0 to 1. */
export function useRingMotion(motion: () => Motion) {
  const ring = reactive({ percent: 0, done: 0, hasBegun: false })

  watch(
    () => motion().percent,
    (goal, _, onNext) => {
      const from = ring.percent
      const duration = matchMedia('(prefers-reduced-motion)').matches ? 0 : motion().duration
      const begin = performance.now() + duration / 4
      const ease = easings.get(motion().easing) ?? ((time: number) => time)
      let frame = 0

      function step() {
        const time = duration > 0 ? (performance.now() - begin) / (duration * 0.75) : 1
        if (time < 1) frame = requestAnimationFrame(step)
        if (time < 0) return
        const done = time < 1 ? ease(time) : 1
        Object.assign(ring, { percent: from + (goal - from) * done, done, hasBegun: true })
      }
      step()
      onNext(() => cancelAnimationFrame(frame))
    },
    { immediate: true },
  )

  return ring
}
