import { translate } from '@/i18n/i18n';
import { getFailureText, isServerTrouble } from '../data/request-result';

/** What stands under the field of the current password when the server didn't accept it. */
export const getPasswordProblem = (error?: unknown): string =>
  isServerTrouble(error) ? getFailureText(error) : translate('error.password.incorrect');
