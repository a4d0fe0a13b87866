import { createStore } from 'zustand';
import { BleEvent } from '@/ble/ble-event';
import { Logger } from '@/core/log/logger';
import { BleManager } from '@/device-ops/wiring';
import { type AddDeviceSharedState, INITIAL_SHARED_STATE } from './add-device-state';
import { type AddDeviceStep, isTransientStep, resolveBackStep, resolveNextStep } from './add-device-steps';

const logger = Logger.extend('useAddDeviceFlow');

function createFreshState(): AddDeviceSharedState {
  const { bleState, isBleReady } = BleManager;
  return {
    ...INITIAL_SHARED_STATE,
    bleState,
    isBleReady,
    currentStep: isBleReady ? 'scanDevice' : 'bleCheck',
  };
}

/** Navigation and shared state of the add-device wizard. The methods are bound, so they can be used as callbacks. */
export class AddDeviceFlow {
  readonly store = createStore(createFreshState);
  readonly shouldReconnectRef = { current: false };
  connectOnly = false;
  private history: AddDeviceStep[] = [];

  readonly updateSharedState = (patch: Partial<AddDeviceSharedState>): void => this.store.setState(patch);

  readonly setShouldReconnect = (flag: boolean): void => {
    this.shouldReconnectRef.current = flag;
  };

  readonly goNext = (): void => this.finishStep(this.currentStep);

  /** Does nothing if the user has already left `step`. */
  readonly finishStep = (step: AddDeviceStep): void => {
    if (step === this.currentStep) this.goTo(resolveNextStep(step, this.context));
  };

  readonly goTo = (step: AddDeviceStep): void => {
    const { currentStep } = this;
    logger.debug('[goTo]', { currentStep, nextStep: step });
    if (step === currentStep) return;
    if (!isTransientStep(currentStep)) this.history.push(currentStep);
    this.updateSharedState({ currentStep: step });
  };

  /** Returns true when there is no previous step. The caller then has to close the page. */
  readonly goBack = (): boolean => {
    const { currentStep } = this;
    if (currentStep === 'scanDevice' && this.context.isBleReady) return true;
    const previous = this.history.pop() ?? resolveBackStep(currentStep, this.context);
    if (!previous) {
      logger.warn('[goBack] No previous step found');
      return true;
    }
    logger.debug('[goBack]', { currentStep, nextStep: previous });
    this.updateSharedState({ currentStep: previous });
    return false;
  };

  /** Disconnects the device. Never rejects. */
  readonly complete = async (): Promise<void> => {
    this.setShouldReconnect(false);
    const { selectedPeripheral } = this.store.getState();
    if (!selectedPeripheral?.id) return;
    await BleManager.disconnect(selectedPeripheral.id).catch((error) =>
      logger.error('[complete] Failed to disconnect BLE', error),
    );
  };

  /** Cancels device operations and connection attempts of the current step. Keeps an existing connection. */
  readonly endStep = (): void => {
    BleManager.emit(BleEvent.release, () => true);
    BleManager.stopConnectBySn().catch((error) => logger.warn('[endStep] Failed to stop connecting', error));
  };

  readonly reset = (): void => {
    this.setShouldReconnect(false);
    this.history = [];
    this.store.setState(createFreshState(), true);
  };

  /** Switches to `bleCheck` when Bluetooth becomes unavailable, and to the device list when it is ready again. */
  readonly followBluetooth = (bleState: string, isBleReady: boolean): void => {
    this.updateSharedState({ bleState, isBleReady });
    const { currentStep } = this;
    if (isBleReady && currentStep === 'bleCheck') this.updateSharedState({ currentStep: 'scanDevice' });
    if (isBleReady || currentStep === 'bleCheck') return;
    logger.warn('BLE not ready, navigating to bleCheck', bleState);
    this.history = [];
    this.updateSharedState({ currentStep: 'bleCheck' });
  };

  private get currentStep(): AddDeviceStep {
    return this.store.getState().currentStep;
  }

  private get context() {
    const { isBleReady, target } = this.store.getState();
    return { connectOnly: this.connectOnly, isBleReady, targetType: target?.targetType };
  }
}
