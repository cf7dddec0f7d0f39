import { computed, nextTick, reactive, type Ref, shallowRef } from 'vue'
import { isUploading } from '@/_components/media/extras-menu/attachments'
import { listenToEntry } from '@/_core/data/social/entry-events'
import type { NetworkEntry } from '@/_core/data/social/types'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import type { Id } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { afterChange } from '@/_core/navigation/after-change'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { hasContent, useComposerDraft, warnIfUploading } from './composer-draft'
import { leave } from './leave'
import { useOpenState } from './open-state'
import { publish, type Target } from './publish'

export interface ComposerInputs {
  /** The network to publish in. By default, the user chooses one. */
  instanceId?: Id
  /** The entry to comment on. */
  parentToken?: string
  /** The entry to repost. */
  repostToken?: string
  /** The screen to open when the user has published an entry or repost, or cancels a repost. */
  redirectState?: string
}

/**
 * The functions that the composer's component passes to this controller, because they need its DOM elements.
 */
interface View {
  focus(): void
  highlight(part: 'body' | 'networks'): Promise<void>
}

export function NetworkEntriesCreateDirectiveController(
  { instanceId, parentToken, repostToken, redirectState }: ComposerInputs,
  isOpen: Ref<boolean>,
  view: View,
) {
  const lifetime = useLifetime()
  const service = NetworkService()
  const token = parentToken || repostToken || ''
  const mode: Target['mode'] = parentToken ? 'answer' : token ? 'repost' : 'new'
  const networks = instanceId ? [] : service.getNetworks()
  const network = shallowRef(
    networks.length === 1 ? service.getActive() : service.getNetworkById(instanceId),
  )
  const draftName = `entry-${mode}-${token || instanceId || 'anywhere'}`
  const { draft: entry, isSaving, send, removeState, clearDraft } = useComposerDraft(draftName)
  const repost = shallowRef<NetworkEntry>()
  const openState = useOpenState(isOpen)
  const folds = reactive({ isInstancesOpen: false, isRepostOpen: false, isStatesOpen: false })
  const toggle =
    (fold: keyof typeof folds) =>
    (open = !folds[fold]) =>
      void (folds[fold] = open)
  const hasRepost = computed(() => Boolean(repost.value))
  const isReady = computed(() => mode !== 'repost' || hasRepost.value)
  const hasAttachments = computed(() => entry.value.attachments.length > 0)
  const hasStates = computed(() => entry.value.states.length > 0)
  const canSubmit = computed(() => hasContent(entry.value) && !isUploading(entry.value.attachments))

  async function loadRepost() {
    const found = await network.value?.loadThread(token).catch(reportUnexpected)
    if (lifetime.isOver) return
    repost.value = found
    if (found) return nextTick(view.focus)

    FeedbackNotifications().error('FEEDBACK_SOCIAL_NETWORK_FAIL_LOADING_POST')
    await afterChange(() => lifetime.isOver || leave(redirectState, { reload: false }))
  }
  if (mode === 'repost') void loadRepost()

  async function openForComment() {
    await view.highlight('body')
    view.focus()
    // The user has tapped the comment button of the entry. That tap was outside the composer and is about to
    // close it, so open it again.
    await pause(0)
    openState.toggle(true)
  }
  listenToEntry('network:entries:comments:widget', () => parentToken, openForComment)

  const collapseAll = () =>
    Object.assign(folds, { isInstancesOpen: false, isRepostOpen: false, isStatesOpen: false })

  function showProblem(reason: string, part: 'body' | 'networks') {
    FeedbackNotifications().error(reason)
    void nextTick(() => view.highlight(part))
  }

  async function save() {
    if (!isReady.value || isSaving.value || warnIfUploading(entry.value)) return
    if (!network.value) {
      folds.isInstancesOpen = true
      return showProblem('NETWORK_ENTRIES_NO_INSTANCE', 'networks')
    }
    if (!canSubmit.value) return showProblem('NETWORK_ENTRIES_NO_CONTENT', 'body')

    const target = { mode, token, instancesId: network.value.instanceId }
    const isSaved = await send((draft) => publish(draft, target))
    if (!isSaved || lifetime.isOver) return
    collapseAll()
    if (mode === 'answer') openState.toggle(true)
    else leave(redirectState, { reload: true })
  }

  function cancel() {
    clearDraft()
    collapseAll()
    openState.toggle(false)
    if (mode === 'repost') leave(redirectState, { reload: false })
  }

  /**
   * Sets the network to publish in. Returns true, so that `NetworkSelect` does not make it the active
   * network.
   */
  function setNetwork(chosen?: SocialNetwork) {
    network.value = chosen
    return true
  }

  const hasNetworks = networks.length > 1 && mode !== 'repost'
  return reactive({
    mode,
    entry,
    repost,
    network,
    hasNetworks,
    showNetworks: computed(() => hasNetworks && folds.isInstancesOpen),
    setNetwork,
    openState,
    folds,
    toggleNetworks: toggle('isInstancesOpen'),
    toggleRepost: toggle('isRepostOpen'),
    toggleStates: toggle('isStatesOpen'),
    hasRepost,
    hasAttachments,
    hasStates,
    // In this composer, the user can add either files or one link, but not both.
    isAttachmentsDisabled: hasStates,
    isStatesDisabled: computed(() => mode === 'repost' || hasAttachments.value || hasStates.value),
    removeState,
    isReady,
    isSaving,
    canSubmit,
    save,
    cancel,
  })
}
