import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { TransportPartner, VehicleModel, type TransportPartnerApplication } from '@/types/partner'
import { optional } from '@/types/reader'

/** Returns the user's application, if there is one. */
export const getTransportPartner = () =>
  $api.get({ url: '/v1/rededa/pet/business/detail', reads: optional(TransportPartner) })

/** Submits a new application, or corrects an existing one if there is an id. */
export const sendPartnerApplication = (application: TransportPartnerApplication) =>
  $api.post({
    url: `/v1/rededa/pet/business/${application.id === undefined ? 'add' : 'edit'}`,
    data: { ...application },
  })

export const getVehicleModels = async () =>
  (
    await $api.get({
      url: '/v1/rededa/pet/carmodels/index',
      reads: paged(VehicleModel),
      data: { sort: '', order: '' },
    })
  ).data
