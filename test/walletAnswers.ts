import type {ApiResult} from '@/network/wallet'

/* What comes of a call to the wallet's gateway. */

export const said = (statusCode: string, data?: unknown, userMessage = ''): ApiResult => ({
  hasError: false,
  statusCode: 200,
  jsonResponse: {data: {statusCode, userMessage, body: {statusCode, userMessage, data}}},
})

/** The wallet has not let the call in. */
export const turnedAway = (statusCode: string): ApiResult => ({
  ...said(statusCode),
  hasError: true,
  jsonResponse: {data: {statusCode}},
})

export const silence: ApiResult = {hasError: true, statusCode: 408, jsonResponse: {}}
