import type { AddDeviceFlowControls } from './use-add-device-flow';

/** Props that the steps have in common. */
export interface StepControls extends Pick<AddDeviceFlowControls, 'updateSharedState' | 'goBack'> {
  onNext: () => void;
  /** Closes the wizard. */
  onExit: () => void;
}
