import { useEffect, useMemo, useRef } from 'react';
import { i18n } from '@/i18n/i18n';
import { usePortal } from '../modal/use-portal';
import { type PasswordEntryType, PasswordModal, type PasswordVerifyResult } from './password-modal';

interface VerifyPasswordRequest {
  title?: string;
  /**
   * Judges an entry; a failure counts as a wrong one and its text is shown. Whoever goes on to something that can't be
   * taken back calls `commit` first: the sheet can't be closed from then on.
   */
  onVerify: (entry: string, commit: () => void) => PasswordVerifyResult | Promise<PasswordVerifyResult>;
}

/** Asks for a password or a code, and keeps asking until an entry passes or the user gives up. */
export function usePasswordModal({ type = 'password' }: { type?: PasswordEntryType } = {}) {
  const portal = usePortal();
  /** The sheet lies above all screens: it would outlive the one that asks. */
  const closeLast = useRef(() => {});
  useEffect(() => () => closeLast.current(), []);

  return useMemo(() => {
    const verifyPassword = ({ title, onVerify }: VerifyPasswordRequest) =>
      // Each call has its own promise and its own sheet: an answer that comes late, when the user has long
      // closed this sheet and opened the next, can only reach what belongs to it.
      new Promise<string>((resolve, reject) => {
        const check = async (entry: string, commit: () => void) => {
          const answer = await judge(() => onVerify(entry, commit));
          if (answer.valid) resolve(entry);
          return answer;
        };
        const close = (visible: boolean) => {
          if (visible) return;
          if (id !== undefined) portal.remove(id);
          // Without effect when an entry has passed.
          reject(new Error(i18n.t('error.user.cancelled')));
        };
        closeLast.current = () => close(false);
        const id = portal.add(
          <PasswordModal
            visible
            setVisible={close}
            title={title}
            type={type}
            onConfirm={check}
            onDone={type === 'code' ? check : undefined}
          />,
        );
      });
    return { verifyPassword };
  }, [portal, type]);
}

async function judge(
  verify: () => PasswordVerifyResult | Promise<PasswordVerifyResult>,
): Promise<PasswordVerifyResult> {
  try {
    return await verify();
  } catch (failure) {
    const { error, message } = Object(failure) as { error?: string; message?: string };
    return { valid: false, error: error ?? message };
  }
}
