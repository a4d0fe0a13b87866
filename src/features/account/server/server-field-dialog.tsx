import { useEffect } from 'react';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { InputItem, type InputItemProps } from '@/ui/form/input-item';
import { Modal } from '@/ui/modal/modal';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';

interface Field {
  value: string;
}

interface ServerFieldDialogProps
  extends Pick<
    InputItemProps<Field, 'value'>,
    'label' | 'autoCapitalize' | 'autoCorrect' | 'inputMode' | 'clearable'
  > {
  visible: boolean;
  title: string;
  /** Stands in the field each time the dialog opens. */
  initialValue?: string;
  validate?: (value: string) => true | string;
  isSaving?: boolean;
  onSubmit: (value: string) => void;
  onClose: () => void;
}

/** Asks for one thing about a saved server, which can't be empty. */
export function ServerFieldDialog({
  visible,
  title,
  initialValue = '',
  validate,
  isSaving = false,
  onSubmit,
  onClose,
  ...field
}: ServerFieldDialogProps) {
  const { t } = useTranslation();
  const { control, handleSubmit, reset } = useForm<Field>({
    mode: 'onChange',
    // Nobody wants to be corrected in the middle of a word.
    delayError: 700,
    defaultValues: { value: initialValue },
  });
  const start = useStableCallback(() => reset({ value: initialValue }));
  useEffect(() => {
    if (visible) start();
  }, [visible, start]);
  const submit = () => void handleSubmit(({ value }) => onSubmit(value))();

  return (
    <Modal
      visible={visible}
      setVisible={onClose}
      title={title}
      size="sm"
      keyboardAvoidingStickyView
      body={
        <InputItem
          {...field}
          control={control}
          name="value"
          rules={{ required: t('common.validation.contentRequired'), validate }}
          autoFocus
          enterKeyHint="done"
          submitBehavior="submit"
          onSubmitEditing={submit}
        />
      }
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: onClose },
        { text: t('common.buttons.confirm'), action: 'primary', loading: isSaving, onPress: submit },
      ]}
    />
  );
}
