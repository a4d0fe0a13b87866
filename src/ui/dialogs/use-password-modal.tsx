import { useEffect, useMemo, useRef } from 'react';
import { i18n } from '@/i18n/i18n';
import { usePortal } from '../modal/use-portal';
import { type PasswordEntryType, PasswordModal, type PasswordVerifyResult } from './password-modal';

interface VerifyPasswordRequest {
  title?: string;
  /**
   * Checks an entry. When it throws or rejects, the entry counts as invalid and the error's message is shown. Call
   * `commit` before a step that can't be undone: from then on, the sheet can't be closed until the check has finished.
   */
  onVerify: (entry: string, commit: () => void) => PasswordVerifyResult | Promise<PasswordVerifyResult>;
}

/** `verifyPassword` resolves with the first valid entry, and rejects when the user closes the sheet. */
export function usePasswordModal({ type = 'password' }: { type?: PasswordEntryType } = {}) {
  const portal = usePortal();
  /** The sheet is rendered above all screens, so it would stay open when the calling screen unmounts. */
  const closeLast = useRef(() => {});
  useEffect(() => () => closeLast.current(), []);

  return useMemo(() => {
    const verifyPassword = ({ title, onVerify }: VerifyPasswordRequest) =>
      // Each call has its own promise and its own sheet, so that a late result can't affect a sheet that was opened in
      // the meantime.
      new Promise<string>((resolve, reject) => {
        const check = async (entry: string, commit: () => void) => {
          const answer = await judge(() => onVerify(entry, commit));
          if (answer.valid) resolve(entry);
          return answer;
        };
        const close = () => {
          if (id !== undefined) portal.remove(id);
          // Has no effect when the promise is already resolved.
          reject(new Error(i18n.t('error.user.cancelled')));
        };
        closeLast.current = close;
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
