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
  /** Called with false when the user closes the modal. The owner has to update `visible`. */
  setVisible?: (visible: boolean) => void;
  /** Called after `setVisible` when the user, not the owner, closes the modal. */
  onClose?: () => void;
  size?: ModalSize;
  placement?: ModalPlacement;
  title?: ReactNode;
  /** Accessible name of a modal without a visible title. */
  'aria-label'?: string;
  /** Replaces title and close button. Null removes the header. */
  header?: ReactElement | null;
  body?: ReactNode;
  /** Replaces the buttons. Null removes the footer. */
  footer?: ReactElement | null;
  /** Each text must be unique, because it is the key of its button. */
  buttons?: readonly ModalButtonSpec[];
  scrollableBody?: boolean;
  /** Moves the panel up with the keyboard, and dismisses the keyboard when the modal closes. */
  keyboardAvoidingStickyView?: boolean;
  titleEllipsizeMode?: TextProps['ellipsizeMode'];
  /** Lets the user drag a bottom sheet down by its header. */
  dragToClose?: boolean;
  /** Can prevent the user from closing the modal. The owner can always hide it. */
  canClose?: ModalCloseGuard;
  onCloseBlocked?: (reason: ModalCloseReason) => void;
  /** Called after the closing animation. */
  onClosed?: () => void;
  motionPreset?: ModalMotionPreset;
  className?: string;
  contentClassName?: string;
  headerClassName?: string;
  bodyClassName?: string;
  footerClassName?: string;
  contentStyle?: StyleProp<ViewStyle>;
  /** Rendered above the panel. */
  children?: ReactNode;
}
