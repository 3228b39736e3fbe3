import type { Nothing } from './envelope'

/** A newer app that the operator offers. */
export interface UpdateInfo {
  /** A whole new installer is required. */
  is_update: boolean
  desc: string
  /** A resource package can be installed in place. */
  isWgtUpt: boolean
  android: {
    /** Where the Android installer is. */
    address: string
    /** Where the resource package for every system is. */
    wgt_url: string
  }
}

/** The app as it is on a device. */
export interface Installation { app_id: string, version: string, source: string, wgtVersion: string }

export interface DeviceApi {
  /** 0: the app is up to date. */
  '/api/mch/appUpdateInfo': {
    fields: Installation
    data: UpdateInfo | 0
  }
  /** Where the person's push messages go. */
  '/api/mch/home/updateCid': { fields: { cid: string }, data: Nothing }
}
