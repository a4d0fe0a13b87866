import type { ChildLogger } from '@/core/log/create-logger';
import type { KeyValueStorage } from '@/core/storage/key-value-storage';

export interface DevicePasswordLookup<Password = string | null> {
  password: Password;
  /** True if the password was stored for this device, false for a default or provisional password. */
  isRemember: boolean;
}

export type PasswordStorage = Pick<KeyValueStorage, 'getString' | 'set' | 'delete' | 'clearAll'>;

interface DevicePasswordStoreParts {
  /** The NFC and BLE ids of devices, keyed by serial number. */
  associations: KeyValueStorage;
  /** Passwords, keyed by NFC or BLE id. */
  passwords: PasswordStorage;
  defaultPassword: string;
  logger: ChildLogger;
}

type IdKind = 'nfcId' | 'bleId';
type SnIdAssociation = { sn: string } & Partial<Record<IdKind, string>>;

const ID_KINDS: readonly IdKind[] = ['nfcId', 'bleId'];
const ID_TEXTS: Record<IdKind, string> = { nfcId: 'nfc id', bleId: 'ble id' };

const DEFAULT_PASSWORD = 'DEFAULT_PASSWORD';

/** Stores device passwords by NFC or BLE id, and finds these ids by serial number. */
export class DevicePasswordStore {
  private readonly provisionalPasswords = new Map<string, string>();

  constructor(private readonly parts: DevicePasswordStoreParts) {}

  getPassword(id: string): string | null {
    return this.parts.passwords.getString(id);
  }

  setPassword(id: string, password: string): void {
    this.parts.passwords.set(id, password);
  }

  removePassword(id: string): void {
    this.parts.passwords.delete(id);
  }

  getProvisionalPassword(id: string): string | undefined {
    return this.provisionalPasswords.get(id);
  }

  /** Kept only in memory. */
  setProvisionalPassword(id: string, password: string): void {
    this.provisionalPasswords.set(id, password);
  }

  removeProvisionalPassword(id: string): void {
    this.provisionalPasswords.delete(id);
  }

  normalizeSn(sn: string): string {
    return sn.toUpperCase();
  }

  getDefaultPassword(): string {
    this.parts.logger.debug('get default password');
    return this.getPassword(DEFAULT_PASSWORD) || this.parts.defaultPassword;
  }

  setDefaultPassword(password: string): void {
    this.setPassword(DEFAULT_PASSWORD, password);
    this.parts.logger.debug('new default password set');
  }

  /** With `provisional`, ignores the stored password of the device. */
  getPasswordById(
    id: string,
    useDefault?: true,
    log?: boolean,
    provisional?: boolean,
  ): DevicePasswordLookup<string>;
  getPasswordById(
    id: string,
    useDefault: boolean,
    log?: boolean,
    provisional?: boolean,
  ): DevicePasswordLookup;
  getPasswordById(id: string, useDefault = true, log = false, provisional = false): DevicePasswordLookup {
    const report = (text: string) => log && this.parts.logger.debug(text);
    if (provisional) {
      const password = this.getProvisionalPassword(id);
      return password === undefined ? this.fallBack(useDefault) : { password, isRemember: false };
    }
    const password = this.getPassword(id);
    if (password) {
      report(`password found for id: ${id}`);
      return { password, isRemember: true };
    }
    report(`no password found for id: ${id}`);
    if (useDefault) report('use default password');
    return this.fallBack(useDefault);
  }

  getPasswordBySn(sn: string, useDefault = true): DevicePasswordLookup {
    const association = this.findAssociation(sn);
    const id = association?.nfcId || association?.bleId;
    if (id) return this.getPasswordById(id, useDefault);
    this.parts.logger.debug(`no id associated with sn: ${sn}`);
    return this.fallBack(useDefault);
  }

  setPasswordById(id: string, password: string, provisional = false): void {
    if (provisional) this.setProvisionalPassword(id, password);
    else this.setPassword(id, password);
  }

  setPasswordBySn(sn: string, password: string, provisional = false): void {
    this.forEachId(sn, 'setPasswordBySn', (id, idText) => {
      this.parts.logger.debug(`set password for ${idText}: ${id}`);
      this.setPasswordById(id, password, provisional);
    });
  }

  removePasswordById(id: string, provisional = false): void {
    this.parts.logger.debug(`remove password: ${id}`);
    if (provisional) this.removeProvisionalPassword(id);
    else this.removePassword(id);
  }

  removePasswordBySn(sn: string): void {
    this.forEachId(sn, 'removePasswordBySn', (id, idText) => {
      this.parts.logger.debug(`remove password for ${idText}: ${id}`);
      this.removePassword(id);
    });
  }

  associateSnWithNFCId(sn: string, nfcId: string): void {
    this.associate(sn, 'nfcId', nfcId);
  }

  associateSnWithBLEId(sn: string, bleId: string): void {
    this.associate(sn, 'bleId', bleId);
  }

  /** Keeps provisional passwords. */
  clearAll(): void {
    this.parts.associations.clearAll();
    this.parts.passwords.clearAll();
  }

  private fallBack(useDefault: boolean): DevicePasswordLookup {
    return { password: useDefault ? this.getDefaultPassword() : null, isRemember: false };
  }

  private findAssociation(sn: string): SnIdAssociation | null {
    return this.parts.associations.getObject<SnIdAssociation>(this.normalizeSn(sn));
  }

  private associate(sn: string, kind: IdKind, id: string): void {
    const { associations, logger } = this.parts;
    const known = this.findAssociation(sn);
    if (known?.[kind] === id) return;
    const key = this.normalizeSn(sn);
    associations.set(key, { ...(known ?? { sn: key }), [kind]: id });
    logger.debug(`${known ? 'update' : 'new'} associate sn with ${ID_TEXTS[kind]}: ${sn}`, id);
  }

  /** Only logs errors, because a failing password store must not interrupt an operation on the device. */
  private forEachId(sn: string, operation: string, work: (id: string, idText: string) => void): void {
    const { logger } = this.parts;
    try {
      const association = this.findAssociation(sn);
      if (!association) logger.warn(`No id associated with sn: ${sn}`);
      for (const kind of ID_KINDS) {
        const id = association?.[kind];
        if (id) work(id, ID_TEXTS[kind]);
      }
    } catch (error) {
      logger.error(`${operation} error: `, error);
    }
  }
}
