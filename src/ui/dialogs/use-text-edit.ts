import { useRef, useState } from 'react';
import { type RegisterOptions, useForm } from 'react-hook-form';
import type { TextInputProps } from 'react-native';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '../feedback/use-toast';

export interface TextEditTarget {
  initialValue: string;
  /** Saves the new, trimmed value. */
  onSubmit: (value: string) => Promise<unknown>;
  /** Toast for a failed save. Default: the error's message. Null when the error is shown elsewhere. */
  failureText?: string | null;
  /** Calls `onSubmit` even when the text is unchanged. */
  submitsUnchanged?: boolean;
  title?: string;
  label?: string;
  /** Default: "Confirm". */
  submitText?: string;
  rules?: Omit<
    RegisterOptions<{ value: string }, 'value'>,
    'disabled' | 'setValueAs' | 'valueAsDate' | 'valueAsNumber'
  >;
  inputOptions?: TextInputProps;
}

export type TextEdit = ReturnType<typeof useTextEdit>;

/** State of a dialog for editing one text. Rendered by `TextEditModal`. */
export function useTextEdit() {
  const { t } = useTranslation();
  const toast = useToast();
  const { control, handleSubmit, reset, watch } = useForm({ mode: 'onChange', defaultValues: { value: '' } });
  const [target, setTarget] = useState<TextEditTarget>();
  const [isSubmitting, setIsSubmitting] = useState(false);
  // Incremented whenever the dialog opens or closes: a save that finishes later must not affect the next dialog.
  const opening = useRef(0);
  const savedOpening = useRef<number>(undefined);

  const change = (next?: TextEditTarget) => {
    opening.current += 1;
    setIsSubmitting(false);
    setTarget(next);
  };

  const submit = handleSubmit(async ({ value }) => {
    // A second press can come before the button is rendered as busy, and the keyboard's submit key is never disabled.
    if (!target || savedOpening.current === opening.current) return;
    const trimmed = value.trim();
    if (trimmed === target.initialValue && !target.submitsUnchanged) {
      change();
      return;
    }
    const own = opening.current;
    savedOpening.current = own;
    setIsSubmitting(true);
    try {
      await target.onSubmit(trimmed);
      if (own === opening.current) change();
    } catch (error) {
      const { failureText = normalizeUnknownError(error, t('error.updateFailed')).message } = target;
      if (failureText) toast.error(failureText);
      if (own !== opening.current) return;
      savedOpening.current = undefined;
      setIsSubmitting(false);
    }
  });

  return {
    isModalVisible: target !== undefined,
    target,
    isSubmitting,
    valueLength: (watch('value') ?? '').length,
    control,
    open: (next: TextEditTarget) => {
      reset({ value: next.initialValue });
      change(next);
    },
    close: () => change(),
    submit,
  };
}
