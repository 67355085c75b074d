import {afterEach, expect, test, vi} from 'vitest'
import {replaceRoute} from '../../design/navigation'
import {sendSignedPost} from '../../network/signedPost'
import {AmplitudService} from '../../platform/analytics'
import {fetchAsyncHomeInfoFromAPI} from '../../session/userRecord'
import {activateCarbonProgramme, deactivateCarbonProgramme} from './programme'

vi.mock('../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../session/userRecord', () => ({fetchAsyncHomeInfoFromAPI: vi.fn()}))

afterEach(() => void vi.clearAllMocks())

const changes = {
  joining: {change: activateCarbonProgramme, event: 'confirmarActivacionCompHuella', state: 1},
  leaving: {change: deactivateCarbonProgramme, event: 'confirmarDesactivacionHuella', state: 0},
}

test.each(Object.entries(changes))('%s leads on only when the back end has said so', async (_, wish) => {
  const answers = [
    {hasError: false, jsonResponse: {data: {compensaHuellaCarbono: wish.state}}, moves: 1},
    {hasError: true, jsonResponse: {}, moves: 0},
    {hasError: false, jsonResponse: {}, moves: 0},
  ]
  for (const {moves, ...answer} of answers) {
    vi.clearAllMocks()
    vi.mocked(sendSignedPost).mockResolvedValue({statusCode: 200, strResponse: '', ...answer})
    await wish.change()
    expect(sendSignedPost).toHaveBeenCalledWith(
      expect.any(String),
      {compensaHuellaCarbono: wish.state},
      expect.anything(),
    )
    expect(replaceRoute).toHaveBeenCalledTimes(moves)
    expect(fetchAsyncHomeInfoFromAPI).toHaveBeenCalledOnce()
    expect(AmplitudService.logEvent).toHaveBeenCalledWith(wish.event, undefined, {es_huella_carbono: !!wish.state})
  }
})
