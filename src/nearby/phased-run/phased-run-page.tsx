import type { ReactNode } from 'react';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { useColor } from '@/ui/kit/theme';
import { Header } from '@/ui/widgets/header';
import { MultiStepProgressContent } from './multi-step-progress-content';
import type { ProgressStep } from './progress-step';
import type { PhaseStep } from './use-phased-run';

interface PhasedRunPageProps<Name extends string> {
  title: string;
  run: { steps: readonly PhaseStep<Name>[]; description: string; isRunning: boolean };
  looks: Record<Name, { title: TextKey; iconName: ProgressStep['iconName'] }>;
  hint: string;
  /** Without it, the page has no back button. */
  onBack?: () => void;
  onRetry: () => void;
  /** For dialogs above the page. */
  children?: ReactNode;
}

/** Shows the progress of `usePhasedRun`. */
export function PhasedRunPage<Name extends string>({
  title,
  run,
  looks,
  hint,
  onBack,
  onRetry,
  children,
}: PhasedRunPageProps<Name>) {
  const { t } = useTranslation();
  const loadingColor = useColor('success.normal');
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={title} showBack={onBack !== undefined} onBack={onBack} />
      <MultiStepProgressContent
        steps={run.steps.map(({ phase, ...step }) => ({
          ...step,
          key: phase,
          title: t(looks[phase].title),
          iconName: looks[phase].iconName,
        }))}
        description={run.description}
        hint={hint}
        loadingColor={loadingColor}
        isBusy={run.isRunning}
        retryText={t('common.buttons.retry')}
        onRetry={onRetry}
      />
      {children}
    </Box>
  );
}
