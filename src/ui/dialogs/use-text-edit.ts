import { useRef, useState } from 'react';
import { type RegisterOptions, useForm } from 'react-hook-form';
import type { TextInputProps } from 'react-native';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '../feedback/use-toast';

/** One value to be edited in a dialog; the screen draws the dialog. */
export interface TextEditTarget {
  initialValue: string;
  /** Saves the new, trimmed value. */
  onSubmit: (value: string) => Promise<unknown>;
  /** Toasted when it can't be saved: the failure's own words unless told otherwise; null when others tell it. */
  failureText?: string | null;
  /** The text as it stands is worth saving, too. */
  savesUntouched?: boolean;
  title?: string;
  label?: string;
  /** "Confirm" unless told otherwise. */
  submitText?: string;
  rules?: Omit<
    RegisterOptions<{ value: string }, 'value'>,
    'disabled' | 'setValueAs' | 'valueAsDate' | 'valueAsNumber'
  >;
  inputOptions?: TextInputProps;
}

/** What `useTextEdit` gives to the dialog that draws it. */
export type TextEdit = ReturnType<typeof useTextEdit>;

/** What a dialog for one text value needs: which value it edits, the form, and the saving. */
export function useTextEdit() {
  const { t } = useTranslation();
  const toast = useToast();
  const { control, handleSubmit, reset, watch } = useForm({ mode: 'onChange', defaultValues: { value: '' } });
  const [target, setTarget] = useState<TextEditTarget>();
  const [isSubmitting, setIsSubmitting] = useState(false);
  // A save may end after its dialog was closed and another one opened: it then must leave that one alone.
  const opening = useRef(0);
  const savedOpening = useRef<number>(undefined);

  const change = (next?: TextEditTarget) => {
    opening.current += 1;
    setIsSubmitting(false);
    setTarget(next);
  };

  const submit = handleSubmit(async ({ value }) => {
    // A second press can come before the button is drawn as busy, and the keyboard's key asks at any time.
    if (!target || savedOpening.current === opening.current) return;
    const trimmed = value.trim();
    if (trimmed === target.initialValue && !target.savesUntouched) {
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
