/*
 * Draws groups of companies, each under its initial, and reports a pressed company through
 * `onChoose`. It neither sorts nor shortens: callers pass groups that are already in order and cut
 * to the number to draw.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {captionTextStyle12} from '@/design/text'
import {uniqueKeys} from '@/values/repetitions'
import type {ServiceCompany} from '../billRecords'
import {CompanyRow} from '../parts'

/**
 * Each initial may occur only once in `groups`, because it is the React key of its group.
 */
type CompanyListProps = {
  groups: [initial: string, ServiceCompany[]][]
  onChoose: (company: ServiceCompany) => unknown
}

export const CompanyList = ({groups, onChoose}: CompanyListProps) => (
  <View style={styles.list}>
    {groups.map(([initial, members]) => {
      // A company may belong to several categories.
      const keys = uniqueKeys(members, ({serviceId, modalityId}) => `${serviceId} ${modalityId}`)
      // Keys are matched to companies by index, so `members` must not be filtered or reordered
      // between the two.
      return (
        <View key={initial}>
          <Text style={captionTextStyle12(kitGreyText)}>{initial}</Text>
          {members.map((company, index) => (
            <CompanyRow
              key={keys[index]}
              name={company.name}
              logoUrl={company.logoUrl}
              onPress={() => onChoose(company)}
            />
          ))}
        </View>
      )
    })}
  </View>
)

const styles = StyleSheet.create({list: {rowGap: 12}})
