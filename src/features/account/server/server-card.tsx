import type { ComponentProps, ReactNode } from 'react';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { AnimatedAccordion } from './animated-accordion';

interface ServerCardProps {
  icon: ComponentProps<typeof FeatherIcon>['name'];
  title: string;
  description: string;
  isSelected: boolean;
  onSelect: () => void;
  children: ReactNode;
}

/** A radio button with content that is expanded while it is selected. */
export const ServerCard = ({ icon, title, description, isSelected, onSelect, children }: ServerCardProps) => (
  // Less padding makes up for the thicker border, so that the text doesn't move when the card is selected.
  <Box
    className={cn(
      'rounded-2xl',
      isSelected ? 'border-2 border-primary-600 p-[14px]' : 'border border-outline-200 p-[15px]',
    )}
  >
    <HapticPressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onSelect}
      className="flex-row gap-3"
    >
      <RadioMark isSelected={isSelected} />
      <Box className="flex-1 gap-1">
        <Box className="flex-row items-center gap-2">
          <FeatherIcon name={icon} size={18} />
          <Text className="shrink font-semibold">{title}</Text>
        </Box>
        <Text size="sm" className="text-typography-secondary">
          {description}
        </Text>
      </Box>
    </HapticPressable>
    <AnimatedAccordion expanded={isSelected}>
      <Box className="gap-2 pt-4">{children}</Box>
    </AnimatedAccordion>
  </Box>
);

const RadioMark = ({ isSelected }: { isSelected: boolean }) => (
  <Box
    className={cn(
      'size-5 items-center justify-center rounded-full border-2',
      isSelected ? 'border-primary-600' : 'border-outline-300',
    )}
  >
    {isSelected && <Box className="size-2.5 rounded-full bg-primary-600" />}
  </Box>
);

export const ServerCardCaption = ({ text }: { text: string }) => (
  <Text size="sm" className="font-medium text-typography-auxiliary">
    {text}
  </Text>
);
