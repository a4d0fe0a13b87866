import type { myIconGlyphs } from '@/ui/icons/my-icon-glyphs';

export type ProgressStepStatus = 'pending' | 'loading' | 'completed' | 'error';

export interface ProgressStep {
  key: string;
  title: string;
  status: ProgressStepStatus;
  /** Only shown while the status is `error`. */
  errorMessage?: string;
  /** Shown at the top of the page while this is the headline step. Default: "setting". */
  iconName?: keyof typeof myIconGlyphs;
}

/** Returns the first step that is running or has failed, otherwise the first step. */
export const findHeadlineStep = (steps: readonly ProgressStep[]): ProgressStep | undefined =>
  steps.find(({ status }) => status === 'loading' || status === 'error') ?? steps[0];
