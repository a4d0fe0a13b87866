import { createStore } from 'zustand';
import { Logger } from '@/core/log/logger';
import type { QrSighting } from '@/platform/qr-camera-types';
import {
  type AddDeviceQrCode,
  type AddDeviceQrParseResult,
  parseAddDeviceQrUrl,
} from '../target/parse-add-device-qr-url';
import { type MarkerPosition, type QrScanLayout, resolveQrCandidatePosition } from './qr-candidate-position';

/** A valid code that the user can choose. */
export interface QrCandidate {
  key: string;
  parsed: AddDeviceQrCode;
  position: MarkerPosition;
  /** Time of the last detection, in Unix milliseconds. */
  updatedAt: number;
}

export interface QrScanOptions {
  layout: QrScanLayout;
  /** Called when a code isn't from a device. */
  onInvalidQr: () => void;
  onInvalidQrDebug?: (reason: 'invalidUrl' | 'missingSn') => void;
  /** Pauses the preview, so that the user can choose. Returns false when that has failed. */
  onMultipleQrCandidatesDetected?: () => boolean | undefined | Promise<boolean | undefined>;
  /** Returns false to reject the code. The scan then continues. */
  onQrResolved: (code: AddDeviceQrCode) => unknown;
}

interface QrScanState {
  qrCandidates: QrCandidate[];
  isResolved: boolean;
}

/** The camera reports the same code many times a second. */
const IGNORE_REPEATS_MS = 2000;

/** Codes are often misread while they come into view. */
const INVALID_REPORT_DELAY_MS = 1500;
const INVALID_REPORT_SPACING_MS = 2500;

const CANDIDATE_LIFETIME_MS = 2500;

/** A single code is resolved after this time, unless a second one is detected before. */
const AUTO_PICK_MS = 700;

const logger = Logger.extend('useAddDeviceQrScan');

type Timer = ReturnType<typeof setTimeout>;

/** Resolves a single QR code automatically, and offers several ones as candidates for the user to choose from. */
export class QrScan {
  readonly store = createStore<QrScanState>(() => ({ qrCandidates: [], isResolved: false }));
  private readonly candidates = new Map<string, QrCandidate>();
  /** Time at which each text was last handled. */
  private readonly seenAt = new Map<string, number>();
  private invalidReportedAt = Number.NEGATIVE_INFINITY;
  private invalidTimer: Timer | undefined;
  private pickTimer: Timer | undefined;
  private isPauseRequested = false;
  private arePositionsLocked = false;
  /** Incremented when the candidates are cleared, so that the result of an earlier pause request is ignored. */
  private generation = 0;

  constructor(private readonly getOptions: () => QrScanOptions) {}

  readonly handleBarcodeScanned = (sighting: QrSighting): void => {
    if (this.isResolved) return;
    const parsed = this.parse(sighting.data);
    // Ignore repeated codes, except for candidates, whose position and time have to be updated.
    if (this.isRecent(sighting.data) && !this.candidates.has(sighting.data)) return;
    this.seenAt.set(sighting.data, Date.now());
    if (parsed.ok) this.updateCandidate(parsed, sighting);
    else this.scheduleInvalidReport();
  };

  readonly resolveQrCandidate = ({ parsed }: QrCandidate): boolean => this.resolve(parsed);

  readonly resolveScannedDataDirectly = (data: string): boolean => {
    if (this.isResolved || this.isRecent(data)) return false;
    this.seenAt.set(data, Date.now());
    const parsed = this.parse(data);
    if (parsed.ok) return this.resolve(parsed);
    this.scheduleInvalidReport();
    return false;
  };

  /** For the codes in a picture from the album. */
  readonly resolveScannedResultsDirectly = (
    results: readonly QrSighting[],
  ): 'resolved' | 'invalid' | 'candidates' => {
    if (this.isResolved) return 'resolved';
    this.resetQrScan();
    const parsed = results.map(({ data }) => this.parse(data)).filter((result) => result.ok);
    const codes = [...new Map(parsed.map((code) => [code.rawQrUrl, code])).values()];
    const [first] = codes;
    if (!first) {
      this.getOptions().onInvalidQr();
      return 'invalid';
    }
    if (codes.length === 1) {
      this.resolve(first);
      return 'resolved';
    }
    for (const code of codes) this.updateCandidate(code, {}, false);
    return 'candidates';
  };

  readonly resetQrScan = (): void => {
    this.clearCandidates();
    this.seenAt.clear();
    this.invalidReportedAt = Number.NEGATIVE_INFINITY;
  };

  readonly stop = (): void => {
    clearTimeout(this.invalidTimer);
    clearTimeout(this.pickTimer);
    this.invalidTimer = undefined;
    this.pickTimer = undefined;
  };

  private get isResolved(): boolean {
    return this.store.getState().isResolved;
  }

  private parse(data: string): AddDeviceQrParseResult {
    const parsed = parseAddDeviceQrUrl(data);
    if (!parsed.ok) this.getOptions().onInvalidQrDebug?.(parsed.reason);
    return parsed;
  }

  private isRecent(data: string): boolean {
    return Date.now() - (this.seenAt.get(data) ?? Number.NEGATIVE_INFINITY) < IGNORE_REPEATS_MS;
  }

  private scheduleInvalidReport(): void {
    if (this.candidates.size > 0 || this.invalidTimer) return;
    this.invalidTimer = setTimeout(() => {
      this.invalidTimer = undefined;
      const isTooSoon = Date.now() - this.invalidReportedAt < INVALID_REPORT_SPACING_MS;
      if (this.candidates.size > 0 || isTooSoon) return;
      this.invalidReportedAt = Date.now();
      this.getOptions().onInvalidQr();
    }, INVALID_REPORT_DELAY_MS);
  }

  private updateCandidate(parsed: AddDeviceQrCode, sighting: Partial<QrSighting>, canPick = true): void {
    clearTimeout(this.invalidTimer);
    this.invalidTimer = undefined;
    const key = parsed.rawQrUrl;
    this.candidates.set(key, { key, parsed, position: this.place(key, sighting), updatedAt: Date.now() });
    this.showCandidates();
    if (this.candidates.size > 1) {
      clearTimeout(this.pickTimer);
      this.pickTimer = undefined;
      void this.requestPause();
    } else if (canPick) {
      this.pickTimer ??= setTimeout(() => this.pickOnlyOne(), AUTO_PICK_MS);
    }
  }

  private place(key: string, sighting: Partial<QrSighting>): MarkerPosition {
    const known = this.candidates.get(key);
    if (known && this.arePositionsLocked) return known.position;
    const index = known ? [...this.candidates.keys()].indexOf(key) : this.candidates.size;
    return resolveQrCandidatePosition(sighting, index, this.getOptions().layout);
  }

  /** Publishes the candidates, without those that are no longer detected. */
  private showCandidates(): void {
    for (const [key, { updatedAt }] of this.candidates) {
      if (Date.now() - updatedAt > CANDIDATE_LIFETIME_MS) this.candidates.delete(key);
    }
    this.store.setState({ qrCandidates: [...this.candidates.values()] });
  }

  private async requestPause(): Promise<void> {
    if (this.isPauseRequested) return;
    this.isPauseRequested = true;
    const { generation } = this;
    const isPaused = await this.ask(() => this.getOptions().onMultipleQrCandidatesDetected?.());
    if (generation !== this.generation) return;
    // Markers must not move while the user is about to tap one.
    if (isPaused) this.arePositionsLocked = true;
    else this.isPauseRequested = false;
  }

  private pickOnlyOne(): void {
    this.pickTimer = undefined;
    if (this.isResolved) return;
    this.showCandidates();
    const [only, ...others] = this.candidates.values();
    if (only && others.length === 0) this.resolve(only.parsed);
  }

  private resolve(code: AddDeviceQrCode): boolean {
    if (this.isResolved) return false;
    this.store.setState({ isResolved: true });
    this.clearCandidates();
    void this.ask(() => this.getOptions().onQrResolved(code)).then((isTaken) => {
      if (!isTaken) this.store.setState({ isResolved: false });
    });
    return true;
  }

  /** Resolves with false only when the callback returns false or throws. */
  private async ask(callback: () => unknown): Promise<boolean> {
    try {
      return (await callback()) !== false;
    } catch (error) {
      logger.warn('[scan] no answer', error);
      return false;
    }
  }

  private clearCandidates(): void {
    this.stop();
    this.candidates.clear();
    this.isPauseRequested = false;
    this.arePositionsLocked = false;
    this.generation += 1;
    this.store.setState({ qrCandidates: [] });
  }
}
