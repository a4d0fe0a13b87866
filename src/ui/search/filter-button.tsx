import { FeatherIcon } from '../icons/feather-icon';
import { HeaderButtonIcon, type HeaderButtonIconProps } from '../widgets/header-button-icon';

interface FilterButtonProps extends Omit<HeaderButtonIconProps, 'icon' | 'className'> {
  /** True while filters are applied to the list. */
  isActive: boolean;
}

export const FilterButton = ({ isActive, ...props }: FilterButtonProps) => (
  <HeaderButtonIcon
    icon={<FeatherIcon name="filter" size="md" action={isActive ? 'white' : 'normal'} />}
    aria-pressed={isActive}
    className={isActive ? 'border-primary-600 bg-primary-600 hover:bg-primary-700' : undefined}
    {...props}
  />
);
