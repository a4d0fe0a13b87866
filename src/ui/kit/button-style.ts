import { tv } from './tv';

export type ButtonVariant = 'solid' | 'outline' | 'link';
export type ButtonAction = 'primary' | 'secondary' | 'positive' | 'negative' | 'default';
export type ButtonSize = 'xs' | 'sm' | 'md' | 'lg';

const colored: ButtonAction[] = ['primary', 'secondary', 'positive', 'negative'];

/** On a narrow phone. */
const LETTERS_IN_HALF_A_ROW = 14;

/** Gives the buttons of a row the same width, unless a longer label needs more. */
export const getButtonFlex = (label: string) => ({ flex: Math.max(label.length, LETTERS_IN_HALF_A_ROW) });

export const buttonStyle = tv({
  base: 'flex-row items-center justify-center gap-2 rounded-xl',
  variants: {
    action: {
      primary: 'bg-primary-600 hover:bg-primary-700 active:bg-primary-700',
      secondary: 'bg-secondary-600 hover:bg-secondary-700 active:bg-secondary-700',
      positive: 'bg-success-600 hover:bg-success-700 active:bg-success-700',
      negative: 'bg-error-600 hover:bg-error-700 active:bg-error-700',
      default: 'bg-base-bg hover:bg-base-hover active:bg-base-bg',
    },
    variant: {
      solid: '',
      outline: 'border border-outline-200 bg-transparent hover:bg-background-50 active:bg-transparent',
      link: '',
    },
    size: {
      xs: 'min-h-8 px-m py-xs',
      sm: 'min-h-6 px-m py-xs',
      md: 'min-h-8 px-l py-[5px]',
      lg: 'min-h-10 px-xl py-m',
    },
    isDisabled: { true: 'opacity-70' },
  },
  compoundVariants: [
    { variant: 'outline', action: 'primary', class: 'border-primary-600' },
    { variant: 'outline', action: 'secondary', class: 'border-secondary-600' },
    { variant: 'outline', action: 'positive', class: 'border-success-600' },
    { variant: 'outline', action: 'negative', class: 'border-error-600' },
    {
      variant: 'link',
      action: colored,
      class: 'bg-transparent px-0 hover:bg-transparent active:bg-transparent',
    },
  ],
});

/** The button passes in `hovered` and `pressed`: "hover:" and "active:" classes have no effect on its text. */
export const buttonTextStyle = tv({
  base: 'font-body font-semibold',
  variants: {
    variant: { solid: '', outline: '', link: '' },
    action: { primary: '', secondary: '', positive: '', negative: '', default: '' },
    size: { xs: 'text-xs', sm: 'text-sm', md: 'text-md', lg: 'text-lg' },
    hovered: { true: '' },
    pressed: { true: '' },
  },
  compoundVariants: [
    { variant: 'solid', action: colored, class: 'text-typography-0' },
    { variant: ['solid', 'outline'], action: 'default', class: 'text-typography-primary' },
    { variant: ['solid', 'outline'], action: 'default', hovered: true, class: 'text-typography-600' },
    { variant: ['solid', 'outline'], action: 'default', pressed: true, class: 'text-typography-700' },
    { variant: 'outline', action: ['primary', 'positive', 'negative'], class: 'text-primary-500' },
    { variant: 'outline', action: 'secondary', class: 'text-typography-500' },
    { variant: 'outline', action: 'secondary', hovered: true, class: 'text-primary-600' },
    { variant: 'outline', action: 'secondary', pressed: true, class: 'text-typography-700' },
    { variant: 'link', action: 'primary', class: 'text-primary-600' },
    { variant: 'link', action: 'primary', pressed: true, class: 'text-primary-700' },
    { variant: 'link', action: 'secondary', class: 'text-typography-500' },
    { variant: 'link', action: 'secondary', hovered: true, class: 'text-typography-600' },
    { variant: 'link', action: 'secondary', pressed: true, class: 'text-typography-700' },
    { variant: 'link', action: 'positive', class: 'text-success-600' },
    { variant: 'link', action: 'positive', pressed: true, class: 'text-success-700' },
    { variant: 'link', action: 'negative', class: 'text-error-600' },
    { variant: 'link', action: 'negative', pressed: true, class: 'text-error-700' },
    { variant: 'link', action: 'default', class: 'text-typography-900' },
    { variant: 'link', hovered: true, class: 'underline' },
    { variant: 'link', pressed: true, class: 'underline' },
  ],
});

export const buttonIconStyle = tv({
  base: 'fill-none',
  variants: {
    variant: { solid: '', outline: '', link: '' },
    action: { primary: '', secondary: '', positive: '', negative: '', default: '' },
    size: { xs: 'size-3.5', sm: 'size-4', md: 'size-[18px]', lg: 'size-[18px]' },
    hovered: { true: '' },
    pressed: { true: '' },
    isDisabled: { true: '' },
  },
  compoundVariants: [
    { variant: 'solid', action: ['primary', 'positive', 'negative'], class: 'text-typography-0' },
    { variant: 'solid', action: 'secondary', class: 'text-typography-800' },
    { variant: 'solid', action: 'default', class: 'text-typography-primary' },
    { variant: ['outline', 'link'], action: 'primary', class: 'text-primary-600' },
    { variant: ['outline', 'link'], action: 'primary', pressed: true, class: 'text-primary-700' },
    { variant: ['outline', 'link'], action: 'secondary', class: 'text-typography-500' },
    { variant: ['outline', 'link'], action: 'secondary', hovered: true, class: 'text-typography-600' },
    { variant: ['outline', 'link'], action: 'secondary', pressed: true, class: 'text-typography-700' },
    { variant: ['outline', 'link'], action: 'positive', class: 'text-success-600' },
    { variant: ['outline', 'link'], action: 'positive', pressed: true, class: 'text-success-700' },
    { variant: ['outline', 'link'], action: 'negative', class: 'text-error-600' },
    { variant: ['outline', 'link'], action: 'negative', pressed: true, class: 'text-error-700' },
    { isDisabled: true, class: 'text-primary-disabled' },
  ],
});

export const buttonGroupStyle = tv({
  variants: {
    space: {
      xs: 'gap-xs',
      sm: 'gap-s',
      md: 'gap-m',
      lg: 'gap-l',
      xl: 'gap-xl',
      '2xl': 'gap-2xl',
      '3xl': 'gap-3xl',
      '4xl': 'gap-4xl',
    },
    isAttached: { true: 'gap-0' },
    flexDirection: {
      row: 'flex-row',
      column: 'flex-col',
      'row-reverse': 'flex-row-reverse',
      'column-reverse': 'flex-col-reverse',
    },
  },
  defaultVariants: { space: 'md', flexDirection: 'column' },
});
