import type { myIconGlyphs } from '@/ui/icons/my-icon-glyphs';

export type ProgressStepStatus = 'pending' | 'loading' | 'completed' | 'error';

/** One phase of a long device operation. */
export interface ProgressStep {
  key: string;
  title: string;
  status: ProgressStepStatus;
  /** Shown while the phase has failed. */
  errorMessage?: string;
  /** Stands at the top of the page while this phase is the one that matters; "setting" by default. */
  iconName?: keyof typeof myIconGlyphs;
}

/** The phase that matters now: the first one that runs or has failed. */
export const findHeadlineStep = (steps: readonly ProgressStep[]): ProgressStep | undefined =>
  steps.find(({ status }) => status === 'loading' || status === 'error') ?? steps[0];
