import { useForm, useWatch } from 'react-hook-form';
import { type PpiSavedItem, usePPIStore } from '@/core/stores/ppi-store';
import { useTranslation } from '@/i18n/use-translation';
import { calculatePPI } from './calculate-ppi';

const EMPTY = { width: '', height: '', size: '', name: '' };

export const describeDisplay = (width: string | number, height: string | number, size: string | number) =>
  `${width}x${height} @ ${size}"`;

export function usePpiCalculator() {
  const { t } = useTranslation();
  const { control, reset, setValue } = useForm({ defaultValues: EMPTY });
  const { width, height, size, name } = useWatch({ control }) as typeof EMPTY;
  const { savedItems, addItem, removeItem } = usePPIStore();
  const ppi = calculatePPI(Number.parseFloat(width), Number.parseFloat(height), Number.parseFloat(size));

  function fill(values: { width: number; height: number; size: number }) {
    for (const field of ['width', 'height', 'size'] as const) setValue(field, String(values[field]));
  }

  return {
    control,
    ppi,
    hasInput: Boolean(width || height || size),
    savedItems,
    clear: () => reset(EMPTY),
    fill,
    save() {
      const ownName = name || `${t('app.ppiCalculator.customDevice')} ${savedItems.length + 1}`;
      addItem({
        id: Date.now(),
        name: ownName,
        ppi,
        width,
        height,
        size,
        desc: describeDisplay(width, height, size),
      });
      setValue('name', '');
    },
    reuse: (item: PpiSavedItem) =>
      fill({
        width: Number.parseInt(item.width, 10),
        height: Number.parseInt(item.height, 10),
        size: Number.parseFloat(item.size),
      }),
    remove: (item: PpiSavedItem) => removeItem(item.id),
  };
}
