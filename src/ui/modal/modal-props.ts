import type { ReactElement, ReactNode } from 'react';
import type { StyleProp, TextProps, ViewStyle } from 'react-native';
import type { ModalButtonSpec } from './modal-buttons';
import type {
  ModalCloseGuard,
  ModalCloseReason,
  ModalMotionPreset,
  ModalPlacement,
  ModalSize,
} from './modal-rules';

export interface ModalProps {
  visible: boolean;
  /** Called with false when the user closes the modal; the owner then hides it. */
  setVisible: (visible: boolean) => void;
  /** Called after `setVisible` when the user, not the owner, closes the modal. */
  onClose?: () => void;
  size?: ModalSize;
  placement?: ModalPlacement;
  title?: ReactNode;
  /** The spoken name of a modal without a title. */
  'aria-label'?: string;
  /** null: no header; an element: shown in place of title and close button. */
  header?: ReactElement | null;
  body?: ReactNode;
  /** null: no footer; an element: shown in place of the buttons. */
  footer?: ReactElement | null;
  /** The labels tell the buttons apart, so no two may be the same. */
  buttons?: readonly ModalButtonSpec[];
  scrollableBody?: boolean;
  /** The panel goes up with the keyboard, and closing dismisses the keyboard. */
  keyboardAvoidingStickyView?: boolean;
  titleEllipsizeMode?: TextProps['ellipsizeMode'];
  /** A bottom sheet can be dragged down by its header. */
  dragToClose?: boolean;
  /** May refuse a close by the user; the owner can always hide the modal. */
  canClose?: ModalCloseGuard;
  onCloseBlocked?: (reason: ModalCloseReason) => void;
  /** Called when the closing animation has ended and nothing of the modal is left. */
  onClosed?: () => void;
  motionPreset?: ModalMotionPreset;
  className?: string;
  contentClassName?: string;
  headerClassName?: string;
  bodyClassName?: string;
  footerClassName?: string;
  contentStyle?: StyleProp<ViewStyle>;
  /** Drawn above the panel while the modal is open. */
  children?: ReactNode;
}
