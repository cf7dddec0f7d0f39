import type { HubHook } from '../../app/_core/data/records/hub-hook.ts'

/**
 * The tiles that the demo hub has defined for its home screen. None of them is for phones, because a single
 * one would replace all the tiles that the app has by default.
 */
export const hooks: Partial<HubHook>[] = [
  {
    id: 601,
    platform: 'WEB',
    label: 'Rooms of the academy',
    icon: 'fa-users',
    order: 1,
    parameters: { url: 'https://example.org/rooms' },
  },
]

/** The keys of the push service, by the phone's operating system. */
export const mobileSettings: Record<string, { oneSignalId: string; senderId: string }> = {
  Android: { oneSignalId: '00000000-0000-4000-8000-000000000007', senderId: '700700700700' },
  iOS: { oneSignalId: '00000000-0000-4000-8000-000000000007', senderId: '' },
}
