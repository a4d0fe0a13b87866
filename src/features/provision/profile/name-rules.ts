import { DEVICE_NAME_MAX_LENGTH } from '@/domain/validation/device-limits';
import type { Translate } from '@/i18n/translation';

export const buildLengthRule = (t: Translate, max: number) => ({
  value: max,
  message: t('common.validation.maxLength', { max }),
});

export const buildNameRules = (t: Translate) => ({
  maxLength: buildLengthRule(t, DEVICE_NAME_MAX_LENGTH),
  validate: (name: string) => name.trim() !== '' || t('common.validation.contentRequired'),
});
