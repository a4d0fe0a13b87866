import { type ReactNode, useRef } from 'react';
import { AccessibilityInfo } from 'react-native';
import { NativeMenu, type NativeMenuRef } from '@/platform/native-menu';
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
    const open = async () => {
      // A touch has opened it by itself, and a second opening would draw it anew under the finger.
      if (await AccessibilityInfo.isScreenReaderEnabled()) menu.current?.show();
    };
    return (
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
        onPressAction={({ nativeEvent }) => entries[Number(nativeEvent.event)]?.onPress()}
      >
        {children(() => void open())}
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
