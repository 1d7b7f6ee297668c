#pragma once

namespace QuillbayTemplate::NetDetectionUtils {

bool NetWorkDetection(); // whether the device is connected to any network

}
