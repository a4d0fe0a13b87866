import { type ComponentProps, useMemo } from 'react';
import { type ColorValue, ScrollView } from 'react-native';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { ButtonSpinner, ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { Footer } from '@/ui/widgets/footer';
import { findHeadlineStep, type ProgressStep } from './progress-step';
import { ProgressStepItem } from './progress-step-item';

interface MultiStepProgressContentProps {
  steps: readonly ProgressStep[];
  description?: string;
  hint?: string;
  /** Color of the spinner of a running step. */
  loadingColor?: ColorValue;
  /** Disables the retry button and shows a spinner on it. */
  isBusy?: boolean;
  retryText?: string;
  testID?: string;
  onRetry?: () => void;
}

export function MultiStepProgressContent({
  steps,
  description,
  hint,
  loadingColor,
  isBusy = false,
  retryText,
  testID = 'multi-step-progress',
  onRetry,
}: MultiStepProgressContentProps) {
  const headline = useMemo(() => findHeadlineStep(steps), [steps]);
  const hasFailed = useMemo(() => steps.some(({ status }) => status === 'error'), [steps]);
  return (
    <>
      <ScrollView className="flex-1" contentContainerClassName="gap-4 px-4 pt-2 pb-4">
        <Card testID={`${testID}-current`} aria-live="polite" className="items-center px-4 py-6">
          <Box className="size-20 items-center justify-center">
            <MyIcon name={headline?.iconName ?? 'setting'} size={64} action="success" />
          </Box>
          <Text size="xl" className="mt-3 text-center font-semibold">
            {headline?.title}
          </Text>
          <Text size="md" className="mt-1 text-center text-typography-auxiliary">
            {description}
          </Text>
        </Card>
        <Card testID={`${testID}-steps`} className="p-4">
          {steps.map((step, index) => (
            <ProgressStepItem
              key={step.key}
              title={step.title}
              status={step.status}
              errorMessage={step.errorMessage}
              showConnector={index < steps.length - 1}
              loadingColor={loadingColor}
            />
          ))}
        </Card>
        {hint ? (
          <Card className="p-4">
            <Text size="sm" className="text-center text-typography-auxiliary">
              {hint}
            </Text>
          </Card>
        ) : null}
      </ScrollView>
      {hasFailed && onRetry && (
        <Footer>
          <HapticButton
            size="lg"
            testID="multi-step-progress-retry"
            isDisabled={isBusy}
            aria-busy={isBusy}
            className="min-h-[52px] flex-1"
            onPress={onRetry}
          >
            {isBusy && <ButtonSpinner color="#fff" />}
            <ButtonText>{retryText}</ButtonText>
          </HapticButton>
        </Footer>
      )}
    </>
  );
}

const Card = ({ className, ...props }: ComponentProps<typeof Box>) => (
  <Box {...props} className={cn('rounded-2xl border border-outline-100 bg-background-500', className)} />
);
