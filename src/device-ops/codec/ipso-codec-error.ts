import { errorText } from '@/domain/errors/error-text';

/** "resource" means that there is no table for the connected device. */
export type CodecFailure = 'encode' | 'decode' | 'resource';

/** The message may contain field names, but never values, because these can be passwords. */
export class IpsoCodecError extends Error {
  override readonly name = 'IpsoCodecError';

  constructor(
    readonly failure: CodecFailure,
    message: string,
    cause?: unknown,
  ) {
    super(message, { cause });
  }

  static from(failure: CodecFailure, error: unknown, place = ''): IpsoCodecError {
    if (error instanceof IpsoCodecError) return error;
    return new IpsoCodecError(failure, place + errorText(error), error);
  }
}
