import { type ReactNode, useRef } from 'react';
import { NativeMenu, type NativeMenuRef } from '@/platform/native-menu';
import { useHaptic } from '../feedback/use-haptic';
import { useAppActionSheet } from './use-app-action-sheet';

export interface ContextMenuEntry {
  label: string;
  /** The drawing of `assets/menu-icons` that the phone puts before the label. */
  icon?: 'ic_edit' | 'ic_link' | 'ic_trash';
  destructive?: boolean;
  onPress: () => void;
}

interface ContextMenuProps {
  /** What the entries are about. */
  title?: string;
  entries: readonly ContextMenuEntry[];
  /** The button, which calls `open`. */
  children: (open: () => void) => ReactNode;
}

const createPhoneMenu = (Menu: NonNullable<typeof NativeMenu>) =>
  function PhoneMenu({ title, entries, children }: ContextMenuProps) {
    const menu = useRef<NativeMenuRef>(null);
    const haptic = useHaptic();
    return (
      // Touches open it by themselves; `show` is for those who press with a screen reader.
      <Menu
        ref={menu}
        title={title}
        isAnchoredToRight
        actions={entries.map(({ label, icon, destructive }, index) => ({
          id: String(index),
          title: label,
          image: icon,
          attributes: { destructive },
        }))}
        onOpenMenu={haptic.buttonPress}
        onPressAction={({ nativeEvent }) => entries[Number(nativeEvent.event)]?.onPress()}
      >
        {children(() => menu.current?.show())}
      </Menu>
    );
  };

function SheetMenu({ title, entries, children }: ContextMenuProps) {
  const { showActionSheet } = useAppActionSheet();
  const open = async () => {
    const options = entries.map(({ label, destructive, onPress }) => ({
      label,
      destructive,
      value: onPress,
    }));
    const press = await showActionSheet({ title, options });
    press?.();
  };
  return children(() => void open());
}

/** A button's menu: the phone's own, else the app's sheet. */
export const ContextMenu = NativeMenu ? createPhoneMenu(NativeMenu) : SheetMenu;
