import { Fragment } from 'react';
import { FullScreenOverlay } from '@/ui/widgets/full-screen-overlay';
import { SettledView } from '@/ui/widgets/settled-view';
import { ADD_DEVICE_STEP_VIEWS } from './add-device-step-views';
import { useAddDevicePage } from './use-add-device-page';

export function AddDevicePage() {
  const page = useAddDevicePage();
  const { currentStep } = page.flow.sharedState;
  return (
    <FullScreenOverlay onClose={page.exit}>
      <SettledView step={currentStep}>
        <Fragment key={currentStep}>{ADD_DEVICE_STEP_VIEWS[currentStep]?.(page)}</Fragment>
      </SettledView>
    </FullScreenOverlay>
  );
}
