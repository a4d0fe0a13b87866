export type ModalSize = 'sm' | 'md' | 'lg' | 'full';
/** "xs" is for panels that are smaller than any modal. */
export type ModalPanelSize = ModalSize | 'xs';

export type ModalPlacement = 'bottom' | 'top' | 'center';

/** How the user closed a modal. */
export type ModalCloseReason = 'back' | 'backdrop' | 'close-button' | 'gesture';

export type ModalMotionPreset = 'auto' | 'sheet' | 'fade' | 'scale' | 'none';

export type ResolvedMotionPreset = Exclude<ModalMotionPreset, 'auto'>;

export type ModalCloseGuard = boolean | ((reason: ModalCloseReason) => boolean);

/** Share of the panel's height after which a released drag closes the panel. */
export const MODAL_DISMISS_DISTANCE_RATIO = 0.25;

/** Downward speed at release, in pixels per second, that closes the panel after any distance. */
export const MODAL_DISMISS_VELOCITY = 800;

const automaticPresets: Partial<Record<ModalPlacement, ResolvedMotionPreset>> = {
  bottom: 'sheet',
  top: 'fade',
};

export function resolveMotionPreset(
  preset: ModalMotionPreset,
  placement: ModalPlacement,
): ResolvedMotionPreset {
  return preset === 'auto' ? (automaticPresets[placement] ?? 'scale') : preset;
}

export function resolveDragToClose(
  placement: ModalPlacement,
  dragToClose: boolean | undefined,
  platform: string,
): boolean {
  return (platform === 'ios' || platform === 'android') && placement === 'bottom' && dragToClose === true;
}

export function resolveCanClose(canClose: ModalCloseGuard | undefined, reason: ModalCloseReason): boolean {
  return typeof canClose === 'function' ? canClose(reason) : (canClose ?? true);
}

/** Returns whether a drag released at `translationY` with the speed `velocityY` closes the panel. */
export function shouldDismissModal(translationY: number, velocityY: number, contentHeight: number): boolean {
  'worklet';
  if (contentHeight <= 0 || translationY <= 0 || velocityY < 0) return false;
  return translationY >= contentHeight * MODAL_DISMISS_DISTANCE_RATIO || velocityY >= MODAL_DISMISS_VELOCITY;
}
