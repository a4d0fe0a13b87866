import { translate } from '@/i18n/i18n';
import { getFailureText, getServerCode, isServerTrouble } from '../data/request-result';

/** What stands under the field of the current password when the server didn't accept it. */
export const getPasswordProblem = (error?: unknown): string =>
  // Whoever is locked out would go on trying passwords, the right one among them.
  isServerTrouble(error) || getServerCode(error) === 'user.login_locked'
    ? getFailureText(error)
    : translate('error.password.incorrect');
