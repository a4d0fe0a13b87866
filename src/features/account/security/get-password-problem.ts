import { translate } from '@/i18n/i18n';
import { getFailureText, getServerCode, isServerOrNetworkError } from '../data/request-result';

/** Returns the error message for the field of the current password. */
export const getPasswordProblem = (error?: unknown): string =>
  // If a locked account were reported as a wrong password, the user would keep trying.
  isServerOrNetworkError(error) || getServerCode(error) === 'user.login_locked'
    ? getFailureText(error)
    : translate('error.password.incorrect');
