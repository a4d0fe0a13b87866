import type { AddDeviceFlowControls } from './use-add-device-flow';

/** What every step is given, to tell what it found and to lead on. */
export interface StepControls extends Pick<AddDeviceFlowControls, 'updateSharedState' | 'goBack'> {
  onNext: () => void;
  /** Leaves the page. */
  onExit: () => void;
}
