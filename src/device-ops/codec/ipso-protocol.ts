import type { IPSORequest, IPSOResponse } from './ipso-message';
import { IPSO_COMMAND_RESPONSE_ERRORS, IPSOProtocolError } from './ipso-protocol-error';
import { IPSOService } from './ipso-service';

/** Password of the connected device, and the id under which it is stored. */
export interface PasswordGetter {
  getPassword: () => string;
  getPasswordId: () => string;
}

const REFUSED = 1;
const WRONG_PASSWORD = IPSO_COMMAND_RESPONSE_ERRORS.PASSWROD_ERROR.code;

/** Start of the reply to a full read: the password check and the query for all data were accepted. */
const FULL_READ_START = [0xfb, 0x00, 0xef, 0x01, 0xee];

function isPasswordRefused({ ans, check_password_reply, check_password_reply_new }: IPSOResponse): boolean {
  return (
    ans?.some(({ res }) => res === WRONG_PASSWORD) ||
    check_password_reply?.result === REFUSED ||
    check_password_reply_new?.result === REFUSED
  );
}

/** Encodes requests and decodes replies. Throws when the device refuses the password or a command. */
export class IPSOProtocol {
  constructor(private readonly password: PasswordGetter) {}

  /** `autoAddCheckPassword` adds a password check to the `request` object itself, unless it has one. */
  encodeRequest(request: IPSORequest, { autoAddCheckPassword = false } = {}): number[] {
    if (autoAddCheckPassword && !request.request_check_password_new) {
      const password = this.password.getPassword();
      request.request_check_password_new = { len: password.length, password };
    }
    return IPSOService.write(request);
  }

  decodeResponse(bytes: readonly number[]): IPSOResponse {
    const response = IPSOService.read(bytes);
    if (isPasswordRefused(response)) {
      const passwordId = this.password.getPasswordId();
      IPSOProtocolError.throw('CHECK_PASSWORD_ERROR', { ...response, passwordId });
    }
    if (response.ans?.some(({ res }) => res !== 0)) throw IPSOProtocolError.getErrorByIpsoResponse(response);
    return response;
  }

  isIPSOData(bytes: unknown): boolean {
    return Array.isArray(bytes) && FULL_READ_START.every((byte, index) => bytes[index] === byte);
  }

  resetIPSOServiceContext(): void {
    IPSOService.reset();
  }
}
