export interface GatewayNetworkInfo {
  /** 0 static address, 1 DHCP client, 2 PPPoE. */
  wan_type?: number;
  wan_ip?: string;
  wan_mask?: string;
  wan_gw?: string;
  wan_pri_dns?: string;
  wan_sec_dns?: string;
  [other: string]: unknown;
}

/** The gateway's connection to the server. */
export interface GatewayQelInfo {
  auth_addr?: string;
  auth_port?: number;
  auth_url?: string;
  auth_token?: string;
  /** Read-only. 1 connecting, 2 connected. */
  connect_status?: number;
  [other: string]: unknown;
}

/** A gateway's own properties. */
export interface GatewayTslInfo {
  device_info?: {
    model?: string;
    gateway_id?: string;
    firmware_version?: string;
    hardware_version?: string;
    [other: string]: unknown;
  };
  network_info?: GatewayNetworkInfo;
  qel_info?: GatewayQelInfo;
  [other: string]: unknown;
}
