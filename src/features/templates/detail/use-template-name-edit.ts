import { TEMPLATE_NAME_MAX_LENGTH } from '@/domain/validation/input-limits';
import { useTranslation } from '@/i18n/use-translation';
import { type TextEditTarget, useTextEdit } from '@/ui/dialogs/use-text-edit';

/** State of the dialog for naming a template or its copy. */
export function useTemplateNameEdit() {
  const { t } = useTranslation();
  const edit = useTextEdit();
  const max = TEMPLATE_NAME_MAX_LENGTH;
  const editName = (target: Omit<TextEditTarget, 'inputOptions' | 'rules'>) =>
    edit.open({
      ...target,
      inputOptions: { maxLength: max, placeholder: t('template.form.namePlaceholder') },
      rules: {
        validate: {
          filled: (name) => name.trim() !== '' || t('common.validation.contentRequired'),
          short: (name) => name.length <= max || t('common.validation.maxLength', { max }),
        },
      },
    });
  return { edit, editName };
}
