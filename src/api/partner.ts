import { $api } from '@/common/request/request'
import type { TransportPartner, TransportPartnerApplication, VehicleModel } from '@/types/partner'

/** The user's application; without a `status` when there is none. */
export const getTransportPartner = () =>
  $api.get<Partial<TransportPartner> | null>({ url: '/v1/rededa/pet/business/detail' })

/** Sends a new application, or with an id the correction of an earlier one. */
export const sendPartnerApplication = (application: TransportPartnerApplication) =>
  $api.post<unknown>({
    url: `/v1/rededa/pet/business/${application.id === undefined ? 'add' : 'edit'}`,
    data: { ...application },
  })

export const getVehicleModels = async () =>
  (
    await $api.get<{ data: VehicleModel[] }>({
      url: '/v1/rededa/pet/carmodels/index',
      shape: 'page',
      data: { sort: '', order: '' },
    })
  ).data
