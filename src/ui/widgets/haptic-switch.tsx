import { useHaptic } from '../feedback/use-haptic';
import { Switch, type SwitchProps } from '../kit/switch';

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
