import { useForm } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { FormCard } from '@/ui/form/form-card';
import { InputItem } from '@/ui/form/input-item';

interface TestConfigCardProps {
  loopCount: number;
  /** Milliseconds. */
  interval: number;
  disabled?: boolean;
  onLoopCountChange: (loopCount: number) => void;
  onIntervalChange: (interval: number) => void;
}

/** Returns NaN for an empty text, which `Number` would convert to 0. */
const toNumber = (text: string) => (text.trim() ? Number(text) : Number.NaN);

const isLoopCount = (text: string) => toNumber(text) > 0;
const isInterval = (text: string) => toNumber(text) >= 0;

/** Calls the change callbacks on blur, and only with valid values. */
export function TestConfigCard({ disabled = false, ...config }: TestConfigCardProps) {
  const { t } = useTranslation();
  const { control, getValues } = useForm({
    mode: 'onChange',
    defaultValues: { loopCount: String(config.loopCount), interval: String(config.interval) },
  });
  const check = (isGood: (text: string) => boolean, hint: string) => ({
    validate: (text: string) => (text.trim() ? isGood(text) || hint : t('common.validation.required')),
  });
  const commit = (text: string, isGood: (text: string) => boolean, change: (value: number) => void) => {
    if (isGood(text)) change(toNumber(text));
  };
  const field = { disabled, inputMode: 'numeric', className: 'flex-1' } as const;
  return (
    <FormCard className="flex-row items-start">
      <InputItem
        {...field}
        control={control}
        name="loopCount"
        label={t('app.bleTest.loopCount')}
        rules={check(isLoopCount, t('common.validation.positiveNumber'))}
        onBlur={() => commit(getValues('loopCount'), isLoopCount, config.onLoopCountChange)}
      />
      <InputItem
        {...field}
        control={control}
        name="interval"
        label={t('common.format.noted', { text: t('app.bleTest.interval'), note: 'ms' })}
        rules={check(isInterval, t('common.validation.nonNegativeNumber'))}
        onBlur={() => commit(getValues('interval'), isInterval, config.onIntervalChange)}
      />
    </FormCard>
  );
}
