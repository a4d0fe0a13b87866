import { memo, useState } from 'react';
import type { FieldPath, FieldValues } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '../icons/my-icon';
import { InputSlot } from '../kit/input';
import { InputItem, type InputItemProps } from './input-item';

type PasswordInputItemProps<Values extends FieldValues, Name extends FieldPath<Values>> = Omit<
  InputItemProps<Values, Name>,
  'clearable' | 'clearButtonTestID' | 'suffix' | 'secureTextEntry'
>;

function PasswordInputItemControl<Values extends FieldValues, Name extends FieldPath<Values>>(
  props: PasswordInputItemProps<Values, Name>,
) {
  const { t } = useTranslation();
  const [isShown, setIsShown] = useState(false);
  return (
    <InputItem
      enterKeyHint="next"
      autoCapitalize="none"
      {...(props as InputItemProps<Values, Name>)}
      clearable={false}
      autoCorrect={false}
      cursorColor="#ADE17C"
      secureTextEntry={!isShown}
      suffix={
        <InputSlot
          aria-label={t(isShown ? 'common.buttons.hidePassword' : 'common.buttons.showPassword')}
          hitSlop={12}
          pointerEvents="box-only"
          className="ml-2 h-full"
          onPress={() => setIsShown(!isShown)}
        >
          <MyIcon name={isShown ? 'visibility' : 'visibility-off'} size="lg" action="secondary" />
        </InputSlot>
      }
    />
  );
}

export const PasswordInputItem = memo(PasswordInputItemControl) as typeof PasswordInputItemControl;
