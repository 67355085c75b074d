import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {captionTextStyle12} from '@/design/text'
import type {ServiceCompany} from '../billRecords'
import {CompanyRow} from '../parts'

type CompanyListProps = {
  groups: [initial: string, ServiceCompany[]][]
  onChoose: (company: ServiceCompany) => unknown
}

export const CompanyList = ({groups, onChoose}: CompanyListProps) => (
  <View style={styles.list}>
    {groups.map(([initial, members]) => (
      <View key={initial}>
        <Text style={captionTextStyle12(kitGreyText)}>{initial}</Text>
        {members.map(company => (
          <CompanyRow
            // A company may belong to several categories.
            key={[company.serviceId, company.modalityId, company.category, company.subcategory].join()}
            name={company.name}
            logoUrl={company.logoUrl}
            onPress={() => onChoose(company)}
          />
        ))}
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({list: {rowGap: 12}})
