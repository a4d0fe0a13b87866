import { type ComponentRef, type RefObject, useRef } from 'react';
import type { TextInput } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { FormCard } from '@/ui/form/form-card';
import { InputItem } from '@/ui/form/input-item';
import { Box } from '@/ui/kit/box';
import { MainButton } from '@/ui/widgets/main-button';
import type { usePpiCalculator } from './use-ppi-calculator';

type Calculator = Pick<ReturnType<typeof usePpiCalculator>, 'control' | 'ppi' | 'save'>;

type Input = ComponentRef<typeof TextInput>;

export function PpiForm({ control, ppi, save }: Calculator) {
  const { t } = useTranslation();
  const measure = { control, inputMode: 'decimal' } as const;
  const heightInput = useRef<Input>(null);
  const sizeInput = useRef<Input>(null);
  const leadTo = (next: RefObject<Input | null>) => ({
    enterKeyHint: 'next' as const,
    submitBehavior: 'submit' as const,
    onSubmitEditing: () => next.current?.focus(),
  });
  return (
    <FormCard>
      <Box className="flex-row gap-4">
        <InputItem
          {...measure}
          {...leadTo(heightInput)}
          name="width"
          label={t('app.ppiCalculator.width')}
          placeholder="1920"
          className="flex-1"
        />
        <InputItem
          {...measure}
          {...leadTo(sizeInput)}
          name="height"
          inputRef={heightInput}
          label={t('app.ppiCalculator.height')}
          placeholder="1080"
          className="flex-1"
        />
      </Box>
      <InputItem
        {...measure}
        name="size"
        inputRef={sizeInput}
        label={t('app.ppiCalculator.screenSize')}
        placeholder="6.1"
        enterKeyHint="done"
      />
      <InputItem
        control={control}
        name="name"
        label={t('app.ppiCalculator.saveName')}
        placeholder={t('app.ppiCalculator.saveHint')}
      />
      <MainButton label={t('app.ppiCalculator.save')} isDisabled={ppi === 0} onPress={save} />
    </FormCard>
  );
}
