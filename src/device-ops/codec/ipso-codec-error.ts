import { errorText } from '@/domain/errors/error-text';

/** What the codec was doing: a "resource" failure means that no table fits the connected device. */
export type CodecFailure = 'encode' | 'decode' | 'resource';

/** A failure inside the codec. Its message names fields, never their values: these may be passwords. */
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
