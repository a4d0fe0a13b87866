import { Switch, type SwitchProps } from '../kit/switch';
import { useHaptic } from './use-haptic';

export function HapticSwitch({ onValueChange, ...props }: SwitchProps) {
  const { light } = useHaptic();
  const off = props.disabled ?? props.isDisabled;
  return (
    <Switch
      {...props}
      onValueChange={(value) => {
        if (off) return;
        light();
        onValueChange?.(value);
      }}
    />
  );
}
