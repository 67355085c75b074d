import type {ApiResult} from '@/network/wallet'

/* Responses of the wallet's gateway. */

export const said = (statusCode: string, data?: unknown, userMessage = ''): ApiResult => ({
  hasError: false,
  statusCode: 200,
  jsonResponse: {data: {statusCode, userMessage, body: {statusCode, userMessage, data}}},
})

/** Returns a refusal by the gateway itself, which has not carried out the request. */
export const gatewayRefusal = (statusCode: string): ApiResult => ({
  ...said(statusCode),
  hasError: true,
  jsonResponse: {data: {statusCode}},
})

export const silence: ApiResult = {hasError: true, statusCode: 408, jsonResponse: {}}
